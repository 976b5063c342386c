#include "online/backend/WireRecords.h"

#include "foundation/encoding/Base64.h"
#include "foundation/time/UtcInstant.h"

namespace online {

std::string NamespaceData::DocumentBytes() const {
    return Base64::Decode(DocumentBase64);
}

std::string LogPurchaseRequest::PurchaseTimeText() const {
    return UtcInstant(purchaseAtUtc).WithKind(DateTimeKind::Unspecified).ToString() + "+00:00";
}

} // namespace online
