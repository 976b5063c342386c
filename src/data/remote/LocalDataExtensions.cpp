/*
 * Delivers the campaign text to two receivers with one fetch, through a temporary holder that
 * forwards to both.
 */
#include "data/remote/LocalDataExtensions.h"

#include "data/remote/LiveOpsCampaignsSo.h"

namespace data::LocalDataExtensions {
namespace {

using TextHolder = ILocalData<RemoteValue<std::string>>;

class StoringHolder : public TextHolder {
public:
    explicit StoringHolder(TextHolder& holder) : holder(holder) {}

    void SetData(const RemoteValue<std::string>& text) override {
        holder.SetData(text);
        LiveOpsCampaignsSo().SetData(text);
    }

private:
    TextHolder& holder;
};

} // namespace

void FetchLiveOpsCampaignsData(TextHolder& holder, IRemoteConfigService& service) {
    // Lives only until this function returns, so the service must deliver within the call and not
    // keep the reference.
    StoringHolder storing(holder);
    service.FetchStringData(RemoteKeys::LiveOpsCampaignsKey, storing);
}

} // namespace data::LocalDataExtensions
