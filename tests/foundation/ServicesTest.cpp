/*
 * Checks the service container, the resource database and the event bus. A ServiceCollection
 * gathers registrations; Build creates the objects with their dependencies, runs the loaders and
 * then calls the method whose name the collection was given, after which AppServiceLocator hands
 * the services out. The sample services append each of these stages to one shared string, so
 * comparing it checks order and number at once. The resource tests provide JSON records and read
 * them back through the interfaces, and the event tests use a listener that notes its calls.
 */
#include "engine/assets/Content.h"
#include "foundation/Prelude.h"
#include "foundation/events/EventSystem.h"
#include "foundation/resources/ResourceData.h"
#include "foundation/resources/ResourceSystem.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/services/ServiceCollection.h"
#include "foundation/services/ServiceCollectionEnumerator.h"
#include "support/EngineTest.h"

namespace foundation {
namespace {

using testing::HasSubstr;
using testing::ThrowsMessage;

// Shared by all sample services, so the fixture clears it before each test.
std::string steps;

struct IFirst {
    virtual ~IFirst() = default;
};
struct ISecond {
    virtual ~ISecond() = default;
    // Read through the interface to prove that the pointer is right.
    int mark = 7;
};
// Is never registered and stands for a dependency that cannot be met.
struct IAbsent {};

// ISecond is the second base and lies at another address than IFirst, so a service passed on
// without a proper cast would show a wrong mark.
struct Store : IFirst, ISecond {
    Store() { steps += "Store "; }
    void Initialization() { steps += "initStore "; }
    Task<> Load() {
        // Far longer than the one frame that Shop takes, so the order of the two endings tells
        // whether the loaders ran side by side.
        co_await RealSeconds(0.5);
        steps += "loadStore ";
    }
};

struct Shop {
    using Dependencies = Inject<ISecond, IAbsent>;
    // The parameters follow the order of Dependencies. An unregistered service arrives as null and
    // does not stop the construction.
    Shop(Service<ISecond> store, Service<IAbsent> absent) { steps += store->mark == 7 && !absent ? "Shop " : "wrong "; }
    // Initialization may take services as parameters too, and the injected property must be set
    // before it is called.
    void Initialization(Service<IFirst> store) { steps += store && injected ? "initShop " : "wrong "; }
    Task<> Load() {
        co_await NextFrame();
        steps += "loadShop ";
    }

    Service<IFirst> injected;
    using Properties = InjectProperties<&Shop::injected>;
};

struct Hen;
// Egg and Hen need each other, so neither can be created first.
struct Egg {
    using Dependencies = Inject<Hen>;
    explicit Egg(Service<Hen>) {}
};
struct Hen {
    using Dependencies = Inject<Egg>;
    explicit Hen(Service<Egg>) {}
};

struct BrokenInit {
    void Initialization() { throw std::runtime_error("no init"); }
};
struct BrokenConstructor {
    BrokenConstructor() { throw std::runtime_error("no object"); }
};
// A component cannot stand alone, so the container has to give it a scene object.
struct Manager : Component, IFirst {};

class ServicesTest : public support::EngineTest {
protected:
    ServicesTest() {
        steps.clear();
        // The static Get and Require work through this service, so it has to be registered like
        // the others.
        services.AddSingleton<AppServiceLocator>();
    }

    // Names the method that Build calls on the services that have one.
    ServiceCollection services{"Initialization"};
};

TEST_F(ServicesTest, CreatesInjectsLoadsAndInitialisesInOrder) {
    // Shop is registered before the Store it depends on, to show that creation follows the
    // dependencies.
    services.AddSingleton<Shop>(&Shop::Load);
    services.AddSingleton<IFirst, Store>(&Store::Load);
    services.AddSingleton<ISecond, Store>(&Store::Load);
    // Before Build, Get yields null.
    EXPECT_FALSE(AppServiceLocator::Get<Shop>());
    Await(services.Build([](auto) { steps += "done"; }));

    // Store comes once although it serves two interfaces. The loaders run together, so Shop ends
    // after a frame, ahead of Store's half second. Initialisation waits for both and then follows
    // the order of registration.
    EXPECT_EQ(steps, "Store Shop loadShop loadStore initShop initStore done");
    // The cast from one interface to the other must arrive at the same object.
    EXPECT_EQ(dynamic_cast<ISecond*>(&AppServiceLocator::Require<IFirst>()), AppServiceLocator::Get<ISecond>().get());
    // A service is found under the types it was registered for, not under its class. For an
    // unknown type Get yields null, whereas Require throws.
    EXPECT_FALSE(AppServiceLocator::Get<Store>());
    EXPECT_THROW(AppServiceLocator::Require<IAbsent>(), std::logic_error);
}

TEST_F(ServicesTest, AnObjectAloneIsRegisteredUnderItsRunTimeType) {
    const auto store = std::make_shared<Store>();
    // Without a type argument the key is the class of the object itself, Store, and not the
    // ISecond through which it is passed. The loader raises the mark from 7 to 8.
    services.AddSingleton(Service<ISecond>(store), [](ISecond& second) { return After(0, [&] { ++second.mark; }); });
    // Store exists already, so IFirst leads to that object and no second one is made.
    services.AddSingleton<IFirst, Store>();
    Await(services.Build());

    EXPECT_EQ(AppServiceLocator::Get<Store>(), store);
    EXPECT_EQ(AppServiceLocator::Get<IFirst>(), store);
    EXPECT_FALSE(AppServiceLocator::Get<ISecond>());
    EXPECT_EQ(store->mark, 8);
}

TEST_F(ServicesTest, TheFirstRegistrationWinsAndAnAbstractionIsTakenOnce) {
    ServiceCollection quiet("");
    quiet.AddSingleton<IFirst>(std::make_shared<Store>());
    // Store is known already through the object above, so neither another Store nor this loader
    // shows up in steps.
    quiet.AddSingleton<ISecond, Store>(&Store::Load);
    // An interface can be registered once; a second class for it is an error at once and not only
    // during Build.
    EXPECT_THROW((quiet.AddSingleton<IFirst, Manager>()), DuplicateKeyError);
    Await(quiet.Build());
    EXPECT_EQ(steps, "Store ");
    EXPECT_THAT([] { ServiceCollection(nullptr, ""); }, ThrowsMessage<std::exception>("Ther service provider is null"));
}

TEST_F(ServicesTest, ACircleOrAFailingInitEndsTheBuild) {
    services.AddSingleton<Hen>();
    services.AddSingleton<Egg>();
    EXPECT_THAT([&] { Await(services.Build()); },
                ThrowsMessage<CircleDependencyException>(HasSubstr("There are circle dependency reference")));

    ServiceCollection failing("Initialization");
    // BrokenInit is initialised first. Its exception leaves Build, so neither Store's
    // Initialization nor the final callback runs, although both objects were created.
    failing.AddSingleton<BrokenInit>();
    failing.AddSingleton<Store>();
    EXPECT_THROW(Await(failing.Build([](auto) { steps += "done"; })), std::runtime_error);
    EXPECT_EQ(steps, "Store ");
}

TEST_F(ServicesTest, TransientsAreNewEachTimeAndComponentsGetAnObject) {
    services.AddTransient<ISecond, Store>();
    services.AddTransient<BrokenConstructor, BrokenConstructor>();
    services.AddSingleton<IFirst, Manager>();
    Await(services.Build());
    EXPECT_NE(AppServiceLocator::Get<ISecond>(), AppServiceLocator::Get<ISecond>());
    // One Store for each Get and none from Build.
    EXPECT_EQ(steps, "Store Store ");
    // The new object is named after the component's class.
    EXPECT_TRUE(Scenes::FindObject("Manager"));
    // An exception in a transient's constructor is logged and Get yields null, instead of passing
    // the exception on to the caller.
    EXPECT_FALSE(AppServiceLocator::Get<BrokenConstructor>());
    ExpectError("by message: Exception in CreateInstance method, no object");
}

TEST_F(ServicesTest, TheFrameSpreadBuilderLoadsInReverse) {
    ServiceCollectionEnumerator spread("Initialization");
    spread.AddSingleton<Shop>(&Shop::Load);
    spread.AddSingleton<IFirst, Store>(&Store::Load);
    spread.AddSingleton<ISecond, Store>();
    Await(spread.Build());
    // The loaders run one after another, the last registered first: Store's half second is over
    // before Shop's single frame begins. Initialisation keeps the order of registration.
    EXPECT_EQ(steps, "Store Shop loadStore loadShop initShop initStore ");
}

struct Shifted : IResourceConfig {
    int ShiftCount() const override { return 3; }
    bool IsPreloadBundles() const override { return false; }
};

// WaitForLoading is the loader, so Build does not end until the records can be read.
TEST_F(ServicesTest, TheResourceDatabaseIsFilledBeforeTheBuildEnds) {
    Content::Provide("design/ResourceData.json", R"({
        "assetObjects": [{"name": "Camera", "prefab": "samples/Tower"},
                         {"name": "Icons", "sprites": {"spriteItems": ["icons/coin", "icons/gem"]}}],
        "floatVars": [{"name": "speed", "variable": 1.5}],
        "intVars": [{"name": "lives", "variable": -7}, {"name": "lives", "variable": 2}]})");
    services.AddSingleton<IVariableDatabase, ResourceSystem>(&ResourceSystem::WaitForLoading);
    services.AddSingleton<ISpriteDatabase, ResourceSystem>();
    services.AddSingleton<IResourceConfig, Shifted>();
    Await(services.Build());

    const auto& variables = AppServiceLocator::Require<IVariableDatabase>();
    // Of two entries with the same name the first counts.
    EXPECT_EQ(variables.GetVariable<int>("lives"), -7);
    EXPECT_EQ(variables.GetVariable<int>("absent"), 0);
    // An absent name gives 0, but a name that belongs to another type is an error.
    EXPECT_THROW(variables.GetVariable<int>("speed"), TypeError);
    EXPECT_EQ(variables.GetDataObject<Prefab>("Camera"), Prefab("samples/Tower"));
    // Icons exists but holds no prefab, so the result is empty; only the unknown name logs an
    // error.
    EXPECT_FALSE(variables.GetDataObject<Prefab>("Icons"));
    EXPECT_FALSE(variables.GetDataObject<Prefab>("Absent"));
    ExpectError("Absent , Data Collection not found");

    const auto& sprites = AppServiceLocator::Require<ISpriteDatabase>();
    // Indices start at 0, so 1 is the last of the two sprites, and 2 logs an error and yields an
    // empty one.
    EXPECT_EQ(sprites.GetSpriteFromCollection("Icons", 1).Name(), "icons/gem");
    EXPECT_FALSE(sprites.GetSpriteFromCollection("Icons", 2));
    ExpectError("Index Out of range in Icons sprite collection");
    EXPECT_THROW(sprites.GetSpriteFromCollection("Camera", 0), TypeError);
    // An unknown collection has the count -1, which sets it apart from an empty one.
    EXPECT_EQ(sprites.SpriteCollectionItemCount("Absent"), -1);
    ExpectError("Absent , SpriteCollection not found");
}

TEST_F(ServicesTest, ContentIsUnloadedOnlyWhenNobodyHoldsIt) {
    Content::Provide("design/Lives.json", R"({"variable": 3})");
    const ResourceSystem content(nullptr, nullptr, nullptr);
    auto held = content.GetContent<Asset<IntVariable>>("design/Lives");
    // Watches the record without keeping it alive.
    const std::weak_ptr<IntVariable> record = held.Shared();
    content.UnloadContent("design/Lives");
    // Unloading has no effect while held exists: the same record comes back and is not read anew.
    EXPECT_EQ(content.GetContent<Asset<IntVariable>>("design/Lives").Shared(), held.Shared());

    held = {};
    // Nobody holds the record now, yet the system keeps it until its own name is unloaded.
    content.UnloadContent("design/Absent");
    EXPECT_FALSE(record.expired());
    content.UnloadContent("design/Lives");
    EXPECT_TRUE(record.expired());
    // Content that was unloaded is simply loaded again.
    EXPECT_EQ(content.GetContent<Asset<IntVariable>>("design/Lives")->variable, 3);
}

// Notes each call in heard and owns the bus, so that a method can change the list in the middle of
// a broadcast.
struct Listener : Object {
    void A() { heard += 'a'; }
    void B() { heard += 'b'; }
    void RemoveB() { bus.RemoveEventListener(1, this, &Listener::B); }
    void Fail() { throw std::runtime_error("listener"); }
    void Word(const std::string& word, int count) { heard += word + std::to_string(count); }

    EventSystem bus;
    std::string heard;
};

TEST(EventBusTest, BroadcastsInOrderOverTheListAsItWas) {
    Listener listener;
    IEvent& bus = listener.bus;
    // With no listeners under the id there is nothing to remove, hence false.
    EXPECT_FALSE(bus.RemoveEventListener(1, &listener, &Listener::A));
    for (const auto method : {&Listener::A, &Listener::RemoveB, &Listener::B, &Listener::A})
        bus.ListenToEvent(1, &listener, method);
    bus.BroadcastEvent(EEventType::OnShareClick);
    // The second listener removes B, but the broadcast goes through the list as it was at the
    // start, so B is still called: a, b, a.
    EXPECT_EQ(listener.heard, "aba");

    EXPECT_TRUE(bus.RemoveEventListener(1, &listener, &Listener::A));
    // Fail is not registered, yet the result is true because the id still has listeners with this
    // signature.
    EXPECT_TRUE(bus.RemoveEventListener(1, &listener, &Listener::Fail));
    bus.ListenToEvent(1, &listener, &Listener::Fail);
    bus.ListenToEvent(1, &listener, &Listener::B);
    EXPECT_THROW(bus.BroadcastEvent(1), std::runtime_error);
    // One A is left and adds the last letter. RemoveB is called without a trace, then Fail throws,
    // which ends the broadcast before B is reached.
    EXPECT_EQ(listener.heard, "abaa");
}

TEST(EventBusTest, AnIdHasOneSignatureWhileItHasLivingListeners) {
    EventSystem bus;
    Listener other;
    {
        Listener listener;
        // The first listener sets the signature of id 5 to a string and an int. Until it is gone,
        // adding, removing or broadcasting with another signature throws.
        bus.ListenToEvent(5, &listener, &Listener::Word);
        EXPECT_THROW(bus.ListenToEvent(5, &other, &Listener::A), ListenerException);
        EXPECT_THROW(bus.RemoveEventListener(5, &other, &Listener::A), TypeError);
        EXPECT_THROW(bus.BroadcastEvent(5), BroadcastException);
        bus.BroadcastEvent(5, std::string("wave"), 3);
        EXPECT_EQ(listener.heard, "wave3");
    }
    // The first listener was destroyed without being removed, so the id is free to take a new
    // signature.
    bus.ListenToEvent(5, &other, &Listener::A);
    bus.BroadcastEvent(5);
    EXPECT_EQ(other.heard, "a");
}

} // namespace
} // namespace foundation
