/*
 * Draws 3D templates into one contact sheet and reports the triangles of each. ViewTemplates
 * expands the names into template paths, then builds each object, counts it, adds its cells and
 * destroys it before it builds the next. A cell is the view of the template's own camera, or else
 * a rendered portrait with a thumbnail over it. ContactSheet lays out the cells last, in the order
 * in which they were added.
 */
#include "playtest/Playtest.h"

#include "engine/animation/Animator.h"
#include "engine/assets/Content.h"
#include "engine/render/Bitmap.h"
#include "engine/render/Camera.h"
#include "engine/render/model/Mesh.h"
#include "engine/render/model/MeshRenderer.h"
#include "engine/render/model/Portrait.h"

namespace playtest {

using namespace engine;

namespace {
constexpr int kColumns = 4;
constexpr int kCell = 360;
constexpr int kThumbnail = 60;
constexpr int kGap = 4;
constexpr float kBoardPitch = 45;
constexpr Pixel kPaper{27, 33, 64, 255};
constexpr Pixel kGround{150, 196, 140, 255};

/// A folder stands for every template in it.
std::vector<std::string> TemplatePaths(const std::vector<std::string>& names) {
    std::vector<std::string> paths;
    for (const std::string& name : names) {
        const size_t before = paths.size();
        for (const std::string& file : Content::List("templates/" + name, ".xml")) {
            if (!std::filesystem::path(file).filename().string().starts_with('_')) paths.push_back(name + "/" + file);
        }
        // Nothing was added, so the name is taken for a template itself. Each name thus gives at
        // least one path, and the sheet at least one cell, without which its size would be
        // negative.
        if (paths.size() == before) paths.push_back(name);
    }
    return paths;
}

int TriangleCount(Ref<SceneObject> object) {
    int triangles = 0;
    for (const Ref<MeshRenderer>& model : object->GetComponentsInChildren<MeshRenderer>()) {
        if (model->mesh) triangles += model->mesh.shared->TriangleCount();
    }
    return triangles;
}

void Overlay(Bitmap& cell, const Bitmap& picture) {
    for (int y = 0; y < picture.Height(); ++y) {
        for (int x = 0; x < picture.Width(); ++x) {
            const Color over = picture.At(x, y).ToColor();
            // An alpha blend: at alpha 0.5 the result is halfway between the two colours, and the
            // alpha of an opaque cell stays 1.
            cell.At(x, y) = Pixel::From(Lerp(cell.At(x, y).ToColor(), over.WithAlpha(1), over.a));
        }
    }
}

/// The portrait, and in its corner the model as small as it is on the board.
Bitmap PictureCell(Ref<SceneObject> object, float turn) {
    // A template with a camera ignores the turn, so its cells can differ only in time.
    if (const Ref<Camera> camera = object->GetComponentInChildren<Camera>()) return camera->Capture(kCell, kCell);
    Portrait framing;
    // Copied through JSON, so that the changes below leave the object's own Portrait as it was for
    // the next cell.
    if (const Ref<Portrait> authored = object->GetComponent<Portrait>()) ReadJson(framing, ToJson(*authored));
    framing.yaw += turn;
    framing.resolution = kCell;
    Bitmap cell(kCell, kCell, kGround);
    Overlay(cell, Portrait::Render(object, framing));
    // Keeps the yaw, so the thumbnail shows the same side; it is drawn second and so lies over the
    // portrait.
    framing.resolution = kThumbnail;
    framing.pitch = kBoardPitch;
    Overlay(cell, Portrait::Render(object, framing));
    return cell;
}

void AddCells(std::vector<Bitmap>& cells, support::Harness& game, Ref<SceneObject> object, const Arguments& arguments) {
    if (arguments.Has("state")) {
        for (const Ref<Animator>& animator : object->GetComponentsInChildren<Animator>())
            animator->Play(arguments.Text("state"));
    }
    const int count = arguments.Has("turn") || arguments.Has("frames") ? kColumns : 1;
    for (int i = 0; i < count; ++i) {
        // Time moves on before each picture: --frames 10 takes them after 10, 20, 30 and 40
        // frames, and --turn alone still steps one frame a picture, at 0, 90, 180 and 270 degrees.
        game.Step(arguments.Integer("frames", 1));
        cells.push_back(PictureCell(object, arguments.Has("turn") ? 360.0f * i / kColumns : 0));
    }
}

Bitmap ContactSheet(const std::vector<Bitmap>& cells) {
    const int count = int(cells.size());
    const int rows = (count + kColumns - 1) / kColumns;
    const int pitch = kCell + kGap;
    // Six cells make two rows with a pitch of 364, so the sheet is 1452 by 724: the gap after the
    // last row and column is taken off.
    Bitmap sheet(std::min(count, kColumns) * pitch - kGap, rows * pitch - kGap, kPaper);
    // The first row gets the highest y: of six cells, cell 0 lies at (0, 364) and cell 5 at (364,
    // 0).
    for (int i = 0; i < count; ++i)
        sheet.Paste(cells[i], i % kColumns * pitch, (rows - 1 - i / kColumns) * pitch);
    return sheet;
}

Json ViewTemplates(support::Harness& game, const Arguments& arguments) {
    if (game.Options().shotsFolder.empty() || arguments.names.empty()) {
        throw std::invalid_argument("view needs some templates and --shots");
    }
    std::vector<Bitmap> cells;
    Json report;
    // Refers into the report, so what the loop sets here is part of what is returned.
    Json& triangles = report.Set("triangles", Json::MakeObject());
    for (const std::string& path : TemplatePaths(arguments.names)) {
        const Ref<SceneObject> object = Prefab(path).Instantiate();
        triangles.Set(path, TriangleCount(object));
        AddCells(cells, game, object, arguments);
        if (object->GetComponentInChildren<Camera>()) game.Shot(path);
        object->Destroy();
        game.Step();
    }
    game.SavePicture("view", ContactSheet(cells));
    return report;
}

const Command kView({"view",
                     "A contact sheet of 3D templates, or folders of them: from four sides (--turn), or four moments "
                     "(--frames N apart) of their particles and of a clip (--state NAME)",
                     {{"frames", "Between two pictures"}, {"state", "The clip to play"}},
                     {{"turn", "Shows four sides"}},
                     ViewTemplates,
                     "Templates, or folders of them"});
} // namespace

} // namespace playtest
