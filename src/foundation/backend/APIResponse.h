#pragma once

#include "foundation/Prelude.h"

namespace foundation {

struct ResponseCode {
    int Code;
    std::string_view Message;
};

namespace ResponseCodes {
inline constexpr ResponseCode Ok{200, "OK"};
inline constexpr ResponseCode Created{201, "Created"};
inline constexpr ResponseCode BadRequest{400, "Bad Request"};
inline constexpr ResponseCode Unauthorized{401, "Unauthorized"};
inline constexpr ResponseCode Forbidden{403, "Forbidden"};
inline constexpr ResponseCode NotFound{404, "Not Found"};
inline constexpr ResponseCode RequestTimeout{408, "Request Timeout"};
inline constexpr ResponseCode TooManyRequests{429, "Too Many Requests"};
inline constexpr ResponseCode InternalServerError{500, "Internal Server Error"};
inline constexpr ResponseCode BadGateway{502, "Bad Gateway"};
inline constexpr ResponseCode ServiceUnavailable{503, "Service Unavailable"};
} // namespace ResponseCodes

constexpr bool IsSuccessCode(int code) {
    return code >= 200 && code <= 299;
}

/// The outcome of every backend call, and the envelope in which the backend answers.
struct APIResponse {
    static constexpr int NETWORK_ERROR = -1;
    static constexpr int kNoRequestMade = -100;

    /// An HTTP status, or one of the two above.
    int code = 0;
    std::optional<std::string> error;
    Json _data;

    static APIResponse Error(std::string error, int code) { return {code, std::move(error), {}}; }

    bool IsSuccess() const { return IsSuccessCode(code); }
    bool IsFail() const { return !IsSuccess(); }
    bool IsNetworkError() const { return code == NETWORK_ERROR; }
    std::string ErrorString() const { return fmt::format("{}=>{}", code, error.value_or("")); }

    /// Nothing when there is no data. Throws `JsonError` when the data is no T.
    template <class T>
    std::optional<T> GetData() const {
        std::optional<T> value;
        ReadJson(value, _data);
        return value;
    }

    FIELDS(code, error, _data)
};

/// The body of a failure from a backend that answers without envelopes.
struct SimpleFailResponse {
    int statusCode = 0;
    std::string message;
    std::string error;

    const std::string& GetError() const { return error.empty() ? message : error; }

    FIELDS(statusCode, message, error)
};

/// The typed outcome of a service call.
template <class T>
struct ServiceResponse {
    explicit ServiceResponse(const APIResponse& response) : code(response.code), error(response.error.value_or("")) {
        if (response.IsSuccess()) result = response.GetData<T>();
    }
    ServiceResponse(int code, std::string error, std::optional<T> result = {})
        : result(std::move(result)), code(code), error(std::move(error)) {}

    bool IsSuccess() const { return IsSuccessCode(code); }
    bool IsFail() const { return !IsSuccess(); }
    std::string ErrorString() const { return fmt::format("{}:{}", code, error); }
    APIResponse ToAPIResponse() const {
        return {code, error.empty() ? std::nullopt : std::optional(error), ToJson(result)};
    }

    /// Set only on a success that carried data.
    std::optional<T> result;
    int code;
    std::string error;
};

} // namespace foundation
