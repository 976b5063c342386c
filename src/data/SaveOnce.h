#pragma once

#include <functional>

namespace data {

/// Makes changes that would each be saved, and then saves both files once, as after a payment. It does so also if the
/// changes fail half way, since what they have done by then is paid for.
void SaveOnce(const std::function<void()>& changes);

} // namespace data
