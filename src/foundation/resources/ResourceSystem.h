#pragma once

#include "foundation/resources/ResourceInterfaces.h"
#include "foundation/services/ServiceProvider.h"

namespace foundation {

/// The resource database: named data objects, sprites and variables from the asset "ResourceData". It starts loading
/// when it is constructed. Of two entries with one name, the first stays.
class ResourceSystem : public engine::Object,
                       public IVariableDatabase,
                       public IContentDatabase,
                       public ISpriteDatabase {
public:
    using Dependencies = Inject<IRemoteDataHandler, IResourceConfig, IResourceLoader>;
    /// Each may be empty.
    ResourceSystem(Service<IRemoteDataHandler> remoteDataHandler, Service<IResourceConfig> resourceConfig,
                   Service<IResourceLoader> resourceLoader);

    bool IsLoad() const { return counter < 1; }
    /// Checks ten times a second.
    engine::Task<> WaitForLoading();
    /// Checks every frame.
    engine::Task<> WaitForLoadingRoutine();

    bool IsContentLoaded(std::string_view name) const override;
    engine::Sprite GetSpriteFromCollection(std::string_view key, int index) const override;
    int SpriteCollectionItemCount(std::string_view key) const override;
    engine::Sprite GetPersistSprite(std::string_view key) const override;
    const SpriteCollection* FindSpriteCollection(std::string_view key) const override;

private:
    const std::any* FindDataObject(std::string_view key) const override;
    std::optional<Variable> FindVariable(std::string_view key) const override;

    void OnPersistDataLoad(const ResourceData* data);
    void FillTables(const ResourceData& data);
    const SpriteCollection* RequireSpriteCollection(std::string_view key) const;
    int Shift() const;

    Service<IResourceConfig> resourceConfig;
    Service<IRemoteDataHandler> remoteData;
    Service<IResourceLoader> loader;
    std::map<std::string, std::any, std::less<>> objectCollectionTable;
    VariableTable variableTable;
    std::map<std::string, engine::Sprite, std::less<>> persistSpriteTable;
    int counter = 0;
};

} // namespace foundation
