#include "battle/board/IslandRim.h"
#include "battle/board/LayoutManager.h"
#include "battle/board/LevelManager.h"
#include "battle/board/WorldHoleMaskGenerator.h"
#include "battle/camera/CameraController.h"
#include "battle/camera/CameraService.h"
#include "battle/flow/savedrun/SavedRun.h"
#include "battle/hall/MainHall.h"
#include "battle/hall/MainHallCosmetics.h"
#include "battle/roads/EnemyPathIndicator.h"
#include "battle/roads/PathManager.h"
#include "battle/roads/Road.h"
#include "battle/roads/RoadPlaceDetector.h"
#include "battle/turrets/towers/BoomerangPathing.h"
#include "battle/turrets/towers/RangeRadius.h"
#include "data/design/chapters/ChapterThemeConfig.h"
#include "engine/render/Camera.h"
#include "foundation/services/AppServiceLocator.h"
#include "support/BareBoard.h"
#include "support/GameTest.h"

namespace battle {

namespace {

/// The hall stands at (0, -3), and the path is open at (0, -0.5).
const std::vector<std::string> kOnePath{
    ".......", //
    "......o", //
    ".......", //
    ".......", //
    "...#...", //
    "...#...", //
    "...H...",
};

/// The paths are open at (-1, -0.5) and (1, -0.5); a loose road lies at (-3, 2).
const std::vector<std::string> kTwoPaths{
    "|.....o", //
    ".......", //
    ".......", //
    "..#.=..", //
    "..#H=..",
};

MATCHER_P2(IsAt, x, z, "") {
    return DistanceXZ(arg, Vec3(x, 0, z)) < 0.01f;
}

class BoardTest : public support::GameTest {
protected:
    void BuildBoard(const std::vector<std::string>& map) {
        support::BootToEmptyScene(*this);
        board = support::BuildBareBoard(*this, map);
        level = LevelManager::Instance();
        paths = PathManager::Instance();
    }

    static Ref<Road> Hold(RoadType type, float x, float z, float yaw = 0) {
        const auto road = Prefab("roads/" + EnumName(type)).Instantiate<Road>({x, 0, z}, Euler(0, yaw, 0));
        road->ChangeDetectorState(true);
        road->Init();
        return road;
    }

    Ref<CameraController> StartCamera() {
        const auto camera = board->GetComponentInChildren<CameraController>();
        camera->Init(level->MainHall());
        Wait(2.5);
        return camera;
    }

    static Vec3 ViewportOf(Vec3 point) { return Camera::Main()->WorldToViewportPoint(point); }

    Ref<SceneObject> board;
    Ref<LevelManager> level;
    Ref<PathManager> paths;
};

TEST_F(BoardTest, TheRimFollowsTheOpenSidesAsTheBoardAndItsRoadsGrow) {
    BuildBoard(kOnePath);
    const Ref<SceneObject> rim = board->GetComponentInChildren<IslandRim>()->Owner();
    EXPECT_EQ(rim->ChildList().size(), 28u);

    level->SetTiles({{4, 0, 0}});
    Wait(0.5);
    EXPECT_EQ(rim->ChildList().size(), 30u);

    const Ref<Road> road = Hold(RoadType::DoubleStraight, -4, 0, 90);
    ASSERT_TRUE(road->CanPlace());
    Await(road->PlaceItem());
    EXPECT_EQ(rim->ChildList().size(), 32u);
}

TEST_F(BoardTest, EveryShapeFitsTheOpenEndAndLengthensTheWalkWithoutGaps) {
    for (const RoadType type : EnumValues<RoadType>()) {
        if (type == RoadType::None) continue;
        SCOPED_TRACE(EnumName(type));
        Reinstall();
        BuildBoard(kOnePath);
        const Ref<Road> road = Hold(type, 0, 0);
        road->TryQualifiedPlacing();
        ASSERT_TRUE(road->CanPlace());
        Await(road->PlaceItem());

        const std::vector<Vec3> walk = paths->GetPointsPath(1);
        ASSERT_EQ(walk.size(), 3 * (2 + road->RoadObjects().size()));
        EXPECT_THAT(walk.back(), IsAt(0, -2.5));
        for (size_t i = 1; i < walk.size(); ++i)
            EXPECT_NEAR(Distance(walk[i - 1], walk[i]), i % 3 == 0 ? 0 : 0.5, 0.01);
        for (const Ref<Tile>& tile : level->Tiles())
            EXPECT_NE(tile->IsActive(), tile->IsOnRoad());
    }
}

TEST_F(BoardTest, TheArrowOfAHeldRoadLeadsOutOfTheEndThatStaysOpen) {
    BuildBoard(kOnePath);
    const Vec3 openEnd = paths->GetEndPositionFirstPath();
    int joined = 0;
    for (const RoadType type : {RoadType::Straight, RoadType::SmallCorner, RoadType::LeftL, RoadType::LongCorner}) {
        for (const bool byLast : {false, true}) {
            for (const float yaw : {0, 90, 180, 270}) {
                const Ref<Road> road = Hold(type, 0, 0, yaw);
                const std::vector<Ref<Transform>>& points = road->Points();
                const Ref<Transform> end = byLast ? points.back() : points.front();
                road->SetPlacementPosition(road->Position() + openEnd - end->Position());
                road->CheckDetect();
                if (Approximately(road->Position(), SnapToCell(road->Position())) && road->CanPlace()) {
                    ++joined;
                    const Vec3 openCell = points.at(byLast ? 1 : points.size() - 2)->Position();
                    const Vec3 open = (byLast ? points.front() : points.back())->Position();
                    const Ref<Transform> arrow = road->Owner()->FindDescendant("arrows")->GetTransform();
                    EXPECT_THAT(arrow->Position(), IsAt(open.x, open.z));
                    EXPECT_THAT(arrow->Position() - arrow->Forward() * 0.5f, IsAt(openCell.x, openCell.z));
                }
                road->Owner()->Destroy();
                Step();
            }
        }
    }
    EXPECT_EQ(joined, 8);
}

TEST_F(BoardTest, JudgesWhereARoadMayLie) {
    BuildBoard(kOnePath);
    struct Case {
        const char* what;
        RoadType type;
        float x, z, yaw;
        bool isValid;
    };
    for (const Case& spot : std::vector<Case>{
             {"meets the open end", RoadType::Straight, 0, 0, 0, true},
             {"lies across the open end", RoadType::Straight, 0, 0, 90, false},
             {"unconnected", RoadType::Straight, -2, 1, 0, true},
             {"on a road", RoadType::Straight, 0, -1, 0, false},
             {"runs into a road's side", RoadType::Straight, 1, -1, 90, false},
             {"on an obstacle", RoadType::Straight, 3, 2, 0, false},
             {"ends at an obstacle", RoadType::Straight, 3, 1, 0, false},
             {"on the hall", RoadType::Straight, 0, -3, 90, false},
             {"half off the board", RoadType::DoubleStraight, 0, 3, 0, true},
             {"off the board", RoadType::Straight, 0, 4, 0, false},
         }) {
        const Ref<Road> road = Hold(spot.type, spot.x, spot.z, spot.yaw);
        EXPECT_EQ(road->CanPlace(), spot.isValid) << spot.what;
        EXPECT_EQ(road->Detector()->LastState(), spot.isValid) << spot.what;
    }
}

TEST_F(BoardTest, ARoadThatLostItsFirstPointNoLongerMeetsTheOpenEnd) {
    BuildBoard(kOnePath);
    const Ref<Road> road = Hold(RoadType::Straight, 0, 0);
    if (road->Points().front()->Position().z > 0) road->RversePoint();
    road->DeleteFirstPoint();
    EXPECT_FALSE(road->CanPlace());
}

TEST_F(BoardTest, AnExtraConditionChangesOnlyHowARoadLooks) {
    BuildBoard(kOnePath);
    const Ref<Road> road = Hold(RoadType::Straight, 0, 0);
    road->Detector()->SetAdditionalVisualPlacementValidator([] { return false; });
    EXPECT_EQ(road->Detector()->LastState(), false);
    EXPECT_TRUE(road->CanPlace());
    road->Detector()->ClearAdditionalVisualPlacementValidator();
    EXPECT_EQ(road->Detector()->LastState(), true);

    StartDetached(road->PlaceItem());
    road->Detector()->ClearAdditionalVisualPlacementValidator();
    EXPECT_NE(road->Detector()->LastState(), false) << "a confirmed road turns red";
}

TEST_F(BoardTest, ALooseRoadJoinsOnceThePathReachesIt) {
    BuildBoard(kOnePath);
    Await(Hold(RoadType::Straight, 0, 1, 180)->PlaceItem());
    EXPECT_EQ(paths->GetNonPathRoads().size(), 1u);
    Await(Hold(RoadType::Straight, 0, 0)->PlaceItem());
    EXPECT_TRUE(paths->GetNonPathRoads().empty());
    EXPECT_THAT(paths->GetEndPositionFirstPath(), IsAt(0, 1.5));
    EXPECT_FLOAT_EQ(paths->CalculateDistanceBetweenPoints({0, 0, 1}, {0, 0, -2}), 3);
    EXPECT_EQ(BoomerangPathing::TryGetOutboundTileCount({0, 0, 2}, -kForward), 4);
    EXPECT_EQ(BoomerangPathing::TryGetOutboundTileCount({0, 0, 3}, -kForward), std::nullopt);
}

TEST_F(BoardTest, TwoPathsStayApart) {
    BuildBoard(kTwoPaths);
    EXPECT_THAT(paths->GetEndPositionSecondPath(), IsAt(1, -0.5)) << "the loose road must not become path 2";
    EXPECT_EQ(paths->GetNonPathRoads().size(), 1u);
    EXPECT_TRUE(std::isinf(paths->CalculateDistanceBetweenPoints({-1, 0, -1}, {1, 0, -1})));
    EXPECT_EQ(paths->GetIndexOfPathWithPosition({0, 0, 0}), 1);
    EXPECT_THAT(paths->GetNearestPointWithLookAt({1, 0, 0}), testing::ElementsAre(IsAt(1, -1), IsAt(1, -0.5)));
    EXPECT_EQ(paths->GetNearestRoadTiles({1, 0, -1}, 9).size(), 2u);
    EXPECT_EQ(paths->GetPointsPath(3).size(), 0u);

    EXPECT_EQ(paths->GetIndexOfPathWithNearestHallEndpoint({2, 0, -2}), 2);
    EXPECT_THAT(paths->GetNearestRoadPoints({1.2f, 0, 3}, 1).at(0)->Position(), IsAt(1, -1));
    EXPECT_THAT(paths->FirstPortalFrontGridPosition(), IsAt(-1, -1));
    EXPECT_TRUE(paths->IsThePointHeadOrTail(paths->GetLastRoad()));
    EXPECT_EQ(paths->GetRelatedRoad(paths->GetLastRoad()), paths->GetNearstRoadWithDistance({-1, 0, -1}));
    EXPECT_THAT(paths->GetNearestPoints({0, 0, 0}), testing::Contains(IsAt(-1, -1))) << "this tie goes to path 1";
    EXPECT_THAT(paths->GetNearestRoad({0, 0, 0})->Position(), IsAt(1, -1)) << "and this one to path 2";

    Await(Hold(RoadType::SmallCorner, -1, 0)->PlaceItem());
    EXPECT_FALSE(Hold(RoadType::RightL, 0, 0, 90)->CanPlace()) << "it would join the two paths";
}

TEST_F(BoardTest, ThePathIndicatorShowsOneDotForEachInnerPointAndVanishes) {
    BuildBoard(kOnePath);
    const auto indicator = board->GetComponentInChildren<EnemyPathIndicator>();
    level->ShowPlacementGuides();
    ASSERT_EQ(indicator->Dots().size(), 3u);
    EXPECT_FLOAT_EQ(indicator->Dots()[1].progress, 0.5f);
    level->HidePlacementGuides();
    Wait(0.5);
    EXPECT_TRUE(indicator->Dots().empty());
}

TEST_F(BoardTest, ExtraTilesClearTheFogGetTheirRockAndComeIntoTheCamerasReach) {
    BuildBoard(kOnePath);
    const Ref<CameraController> camera = StartCamera();
    const Bitmap& mask = Scenes::Find<WorldHoleMaskGenerator>()->Mask();
    const Pixel& overNewTile = mask.At(mask.Width() * 17 / 20, mask.Height() / 2);
    const int mountains = board->Find("mountains")->ChildCount();
    EXPECT_EQ(overNewTile.a, 0);

    level->SetTiles({{6.5f, 0, 0}, {7, 0, 0}, {6, 0, 1}, {7, 0, 1}});
    Wait(0.2);
    EXPECT_GT(overNewTile.a, 200);
    EXPECT_EQ(board->Find("mountains")->ChildCount(), mountains + 1);
    camera->MoveToTarget({20, 0, 0});
    Wait(0.5);
    EXPECT_NEAR(ViewportOf({8, 0, 0}).x, 0.5, 0.01);

    const Ref<WorldHoleMaskGenerator> fog = Scenes::Find<WorldHoleMaskGenerator>();
    fog->ClearMask();
    fog->AddTiles({Vec3(0)});
    EXPECT_EQ(mask.At(mask.Width() * 17 / 20, mask.Height() / 2).a, 0);
}

TEST_F(BoardTest, TheBoardFollowsTheFingerButNeverLeavesTheScreen) {
    BuildBoard(kOnePath);
    StartCamera()->MoveToTarget(Vec3(0));
    Wait(0.5);
    finger.Drag({270, 480}, {324, 384});
    Wait(0.5);
    EXPECT_NEAR(ViewportOf(Vec3(0)).x, 0.6, 0.02);
    EXPECT_NEAR(ViewportOf(Vec3(0)).y, 0.4, 0.02);

    for (int i = 0; i < 12; ++i)
        finger.Drag({270, 600}, {270, 400});
    EXPECT_GT(ViewportOf({3, 0, 3}).y, 0.3);
}

TEST_F(BoardTest, ZoomsWithinItsLimitsAndFramesCompositions) {
    BuildBoard(kOnePath);
    const Ref<CameraController> camera = StartCamera();
    finger.TurnWheel({270, 480}, 30);
    Wait(2);
    EXPECT_FLOAT_EQ(Camera::Main()->orthographicSize, 5);
    for (int i = 0; i < 3; ++i)
        finger.Pinch({270, 480}, 400, 50);
    Wait(2);
    EXPECT_FLOAT_EQ(Camera::Main()->orthographicSize, 20);

    camera->ApplyComposition(CameraComposition::DirectionalFocus({1, 0, 1}, {2, 1}, 6), CameraTransition::Instant());
    EXPECT_NEAR(ViewportOf({1, 0, 1}).x, 2.0 / 3, 0.001);
    EXPECT_NEAR(ViewportOf({1, 0, 1}).y, 0.5 + 1.0 / 12, 0.001);
    camera->ApplyComposition(CameraComposition::WholeMap({}, 0.1f), CameraTransition::Instant());
    EXPECT_NEAR(ViewportOf({4, 0, -4}).x, 0.9, 0.001);
}

TEST_F(BoardTest, AnAimedAbilityScrollsTheBoardOnlyAtTheEdge) {
    BuildBoard(kOnePath);
    StartCamera()->MoveToTarget(Vec3(0));
    Wait(0.5);
    AppServiceLocator::Get<ICameraService>()->ChangeState(ECameraState::AbilityDragging);
    finger.Drag({270, 480}, {400, 480}, 1);
    EXPECT_NEAR(ViewportOf(Vec3(0)).x, 0.5, 0.001);
    finger.Drag({530, 480}, {538, 480}, 2);
    EXPECT_LT(ViewportOf(Vec3(0)).x, 0.47);
}

TEST_F(BoardTest, FakeTilesFillOnlyTheGaps) {
    BuildBoard(kOnePath);
    const auto theme = std::make_shared<ChapterThemeConfig>(*level->ChapterThemeConfig());
    Await(level->LayoutManager()->SetFakeTiles({3, 0, 0}, {4, 0, 1}, theme));
    const auto tiles = board->GetComponentsInChildren<Tile>(true);
    EXPECT_EQ(std::ranges::count_if(tiles, &Tile::IsFakeTile), 2);
    EXPECT_EQ(level->Tiles().size(), 49u);
}

TEST_F(BoardTest, ARangeShapeGrowsInAndShrinksAwayWhileTimeStandsStill) {
    const Ref<RangeRadius> shapes = Prefab("board/RangeRadius").Instantiate<RangeRadius>();
    const Ref<SceneObject> circle = shapes->Owner()->Find("range");
    Time::SetScale(0);
    shapes->ActiveRadius(true, 3);
    shapes->ActiveRectangleColor(true, 2, false);
    Wait(0.2);
    EXPECT_EQ(circle->GetTransform()->LocalScale(), Vec3(3));
    EXPECT_TRUE(shapes->Owner()->Find("rectangle")->Child(1)->IsActive());
    shapes->ActiveRadius(false, 3);
    EXPECT_TRUE(circle->IsActive());
    Wait(0.2);
    EXPECT_FALSE(circle->IsActive());
}

TEST_F(BoardTest, TheHallRegeneratesAfterAQuietSecond) {
    BuildBoard(kOnePath);
    const Ref<MainHall> hall = level->MainHall();
    EXPECT_EQ(hall->GetComponent<MainHallCosmetics>()->Cannons().size(), 2u);
    const int full = hall->Health();
    hall->SetHealth(1000);
    Wait(0.9);
    EXPECT_EQ(hall->Health(), 1000);
    Wait(2.5);
    EXPECT_NEAR(hall->Health(), 1000 + 2 * 0.004 * full, 1);
}

TEST(SavedRunTest, ReplacesOnlyWhatTheRunHolds) {
    LevelLayout layout;
    layout.map = kOnePath;
    layout.OnDeserialized();
    SaveChapterModel run;
    run.mainHall.emplace().position.x = std::numeric_limits<float>::quiet_NaN();
    run.roadObjects.resize(5);
    run.secondRoadObjects.resize(2);

    SavedRun::ApplyTo(layout, run);
    EXPECT_EQ(layout.roadObjects.size(), 5u);
    EXPECT_EQ(layout.PathCount(), 1);
    EXPECT_EQ(layout.tilesPosition.size(), 49u);
    EXPECT_EQ(layout.miscObjects.size(), 1u);
    EXPECT_THAT(layout.mainHallObject.position, IsAt(0, -3));
}

} // namespace

} // namespace battle
