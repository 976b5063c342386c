#pragma once

#include "foundation/backend/APIResponse.h"

namespace foundation {

/// Sends the calls of one URL namespace of the backend through the scene's `HttpAPI`.
class ServiceEndpoint {
public:
    virtual ~ServiceEndpoint() = default;

protected:
    virtual std::string ServiceName() const = 0;
    /// For a service whose answers carry secrets.
    virtual bool DisableAllLogs() const { return false; }

    /// `parameters` is an object, or null; a list in it is repeated in the query.
    Task<APIResponse> Get(std::string method, Json parameters = {}, bool disableLog = false) const;
    Task<APIResponse> Post(std::string method, Json parameters, bool disableLog = false) const;

    /// Decodes a call's data as the answer record. Data that is no such record ends the task with an error.
    template <class Answer>
    static Task<ServiceResponse<Answer>> Typed(Task<APIResponse> call) {
        co_return ServiceResponse<Answer>(co_await call);
    }
};

/// The base of a backend service `T`, which holds no state and has one instance.
template <class T>
class APIService : public ServiceEndpoint {
public:
    static T& Instance() {
        static T instance;
        return instance;
    }
};

} // namespace foundation
