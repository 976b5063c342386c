/*
 * Loads the resource asset and answers lookups from three tables: data objects, variables and
 * persistent sprites. The constructor raises counter and asks the loader for the data;
 * OnPersistDataLoad fills the tables, registers the variables with the remote handler and lowers
 * counter, which ends both waiting loops. Lookups miss until the tables are filled, so callers
 * should wait first. A variable that is in the table may be overridden by the remote handler;
 * otherwise the stored value is given, with the shift on integers undone.
 */
#include "foundation/resources/ResourceSystem.h"

#include "foundation/resources/ResourceData.h"

namespace foundation {

using namespace engine;

namespace {

constexpr double kLoadCheckSeconds = 0.1;
constexpr int kShiftBits = 31;

/// Reads the packaged asset in the next frame, and frees it once it has been handed over.
class DefaultResourceLoader : public Object, public IResourceLoader {
public:
    void LoadResourceAsync(std::function<void(const ResourceData*)> onLoaded) override {
        Start(Load(std::move(onLoaded)));
    }

private:
    static Task<> Load(std::function<void(const ResourceData*)> onLoaded) {
        // The wait keeps the callback from running inside LoadResourceAsync, and so inside the
        // constructor of ResourceSystem.
        co_await NextFrame();
        const std::string path = ResourceData::RESOURCES_PATH;
        // The record is released right after the callback, so the receiver must copy what it needs
        // and not keep the pointer.
        onLoaded(Content::Exists(path + ".json") ? &*Asset<ResourceData>(path) : nullptr);
        Content::Unload(path);
    }
};

// Works on its own copy, since the authored asset is const and must not be changed.
template <class Collection>
std::any WithName(Collection collection, const std::string& name) {
    collection.name = name;
    return collection;
}

// The result holds the exact type of the chosen object, and a lookup has to ask for that same type
// to get it out.
std::any DataObjectOf(const AssetObject& object) {
    if (object.sprites) return WithName(*object.sprites, object.name);
    if (object.spritesByName) return WithName(*object.spritesByName, object.name);
    if (object.colors) return WithName(*object.colors, object.name);
    if (object.assets) return WithName(*object.assets, object.name);
    return object.prefab;
}

} // namespace

// An empty loader is replaced by the default one. The other two services may stay empty, and are
// tested wherever they are used.
ResourceSystem::ResourceSystem(Service<IRemoteDataHandler> remoteDataHandler, Service<IResourceConfig> resourceConfig,
                               Service<IResourceLoader> resourceLoader)
    : resourceConfig(std::move(resourceConfig)),
      remoteData(std::move(remoteDataHandler)),
      loader(resourceLoader ? std::move(resourceLoader) : std::make_shared<DefaultResourceLoader>()) {
    // Raised before the request, so that a loader that calls back at once still brings the count
    // back to 0.
    ++counter;
    loader->LoadResourceAsync(WhileAlive(this, [this](const ResourceData* data) { OnPersistDataLoad(data); }));
}

Task<> ResourceSystem::WaitForLoading() {
    while (!IsLoad())
        co_await RealSeconds(kLoadCheckSeconds);
}

Task<> ResourceSystem::WaitForLoadingRoutine() {
    while (!IsLoad())
        co_await NextFrame();
}

void ResourceSystem::OnPersistDataLoad(const ResourceData* data) {
    const Finally finish([this] { --counter; }); // start-up waits for this, whatever happens below
    // Null data leaves the tables empty, yet loading still counts as finished.
    if (data) FillTables(*data);
    // Comes after filling, so that the handler is given the full table; integers in it are still
    // in their shifted form.
    if (remoteData) remoteData->RegisterData(variableTable);
}

void ResourceSystem::FillTables(const ResourceData& data) {
    for (const Sprite& sprite : data.persistSprites)
        persistSpriteTable.emplace(sprite.Name(), sprite);
    for (const AssetObject& object : data.assetObjects)
        objectCollectionTable.emplace(object.name, DataObjectOf(object));
    for (const auto& [name, text] : data.stringVars)
        variableTable.emplace(name, text);
    for (const auto& [name, number] : data.floatVars)
        variableTable.emplace(name, number);
    // With a shift of 3, the value 5 is held as 40, and FindVariable turns it back with 40 >> 3 =
    // 5.
    for (const auto& [name, number] : data.intVars)
        variableTable.emplace(name, number << Shift());
}

int ResourceSystem::Shift() const {
    // The mask keeps the count from 0 to 31, since shifting a 32-bit integer further is undefined;
    // 33 becomes 1. The configured count must be the same at filling and at reading, or integers
    // come back changed.
    return resourceConfig ? resourceConfig->ShiftCount() & kShiftBits : 0;
}

const std::any* ResourceSystem::FindDataObject(std::string_view key) const {
    const auto found = objectCollectionTable.find(key);
    if (found != objectCollectionTable.end()) return &found->second;
    Log::Error(std::string(key) + " , Data Collection not found");
    return nullptr;
}

std::optional<Variable> ResourceSystem::FindVariable(std::string_view key) const {
    const auto found = variableTable.find(key);
    if (found == variableTable.end()) return std::nullopt;
    const Variable& stored = found->second;
    // The index tells the handler which kind is stored. Its answer is returned without a shift, so
    // it must already be the visible value.
    if (auto remote = remoteData ? remoteData->TryGetValue(key, stored.index()) : std::nullopt) return remote;
    // A right shift keeps the sign, so -5 held as -40 under a shift of 3 comes back as -5.
    if (const int* shifted = std::get_if<int>(&stored)) return *shifted >> Shift();
    return stored;
}

bool ResourceSystem::IsContentLoaded(std::string_view name) const {
    return objectCollectionTable.contains(name);
}

Sprite ResourceSystem::GetSpriteFromCollection(std::string_view key, int index) const {
    const SpriteCollection* collection = RequireSpriteCollection(key);
    return collection ? collection->GetSpriteByIndex(index) : Sprite();
}

int ResourceSystem::SpriteCollectionItemCount(std::string_view key) const {
    const SpriteCollection* collection = RequireSpriteCollection(key);
    return collection ? collection->ItemCount() : -1;
}

Sprite ResourceSystem::GetPersistSprite(std::string_view key) const {
    const auto found = persistSpriteTable.find(key);
    return found == persistSpriteTable.end() ? Sprite() : found->second;
}

const SpriteCollection* ResourceSystem::FindSpriteCollection(std::string_view key) const {
    const auto found = objectCollectionTable.find(key);
    // The pointer form of any_cast gives null for another type, so here a wrong kind looks like a
    // missing key. The result points into the table and belongs to this object.
    return found == objectCollectionTable.end() ? nullptr : std::any_cast<SpriteCollection>(&found->second);
}

const SpriteCollection* ResourceSystem::RequireSpriteCollection(std::string_view key) const {
    if (const SpriteCollection* collection = FindSpriteCollection(key)) return collection;
    // The key exists but the cast failed, so the object is of another kind; only a truly missing
    // key reaches the log below.
    if (IsContentLoaded(key)) throw TypeError(std::string(key) + " is no sprite collection");
    Log::Error(std::string(key) + " , SpriteCollection not found");
    return nullptr;
}

} // namespace foundation
