#pragma once

#include <utility>

namespace data {

/// A holder of design data whose values a remote record may replace.
template <class T>
class ILocalData {
public:
    virtual ~ILocalData() = default;
    virtual void SetData(const T& data) = 0;
};

/// A plain flag or text, wrapped so that it is delivered like a record.
template <class T>
class RemoteValue {
public:
    explicit RemoteValue(T value) : value(std::move(value)) {}
    const T& Value() const { return value; }

private:
    T value;
};

} // namespace data
