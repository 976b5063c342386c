/*
 * Builds the services across several frames: all singletons are created in one, properties are
 * filled in batches, and loading methods then run one at a time, the last registered first.
 */
#include "foundation/services/ServiceCollectionEnumerator.h"

namespace foundation {
namespace {

constexpr size_t kItemsPerFrame = 51;

} // namespace

ServiceCollectionEnumerator::ServiceCollectionEnumerator(std::string initMethodName)
    : ServiceCollectionEnumerator(std::make_shared<ServiceProvider>(), std::move(initMethodName)) {}

ServiceCollectionEnumerator::ServiceCollectionEnumerator(Service<ServiceProvider> serviceProvider,
                                                         std::string initMethodName)
    : ServiceBuilder(std::move(serviceProvider), std::move(initMethodName)) {}

engine::Task<> ServiceCollectionEnumerator::Build(Done onDone) {
    co_await engine::NextFrame();
    CreateSingletons();
    co_await engine::NextFrame();

    for (size_t done = 1; done <= items.size(); ++done) {
        SetProperties(items[done - 1]);
        // With 120 items the pauses follow items 51, 102 and 120; with 102 items, the last batch
        // and the end share one pause.
        if (done % kItemsPerFrame == 0 || done == items.size()) co_await engine::NextFrame();
    }

    std::vector<engine::Task<>> loading = LoadingTasks();
    // A task starts only when awaited, so each loading method ends before the next begins.
    for (auto task = loading.rbegin(); task != loading.rend(); ++task)
        co_await *task;
    InitializeAndFinish(onDone);
}

} // namespace foundation
