/*
 * Lists the codes that commands end with and defines the exception that carries one of them along
 * with a message.
 */
#pragma once

#include "engine/data/Enum.h"

#include <stdexcept>

namespace Orvane::Hx::WebApi {

// What commands end with. The first ones are those of HTTP.
ENUM(HxResultCodes, OK = 200, BAD_REQUEST = 400, UNAUTHORIZED = 401, PAYMENT_REQUIRED = 402, FORBIDDEN = 403,
     NOT_FOUND = 404, NOT_ACCEPTABLE = 406, TIMEOUT = 408, CONFRICT = 409, INTERNAL_SERVER_ERROR = 500,
     NOT_IMPLEMENTED = 501, SERVICE_UNAVAILABLE = 503, USER_ERROR = 700, SYSTEM_ERROR = 800, FATAL_ERROR = 900,
     REQUEST_ERROR = 951, OTHER = 999)

struct HxException : std::runtime_error {
    // HxCommand::Execute() copies it into the failed result as resultCode, with what() as the
    // debug message.
    HxResultCodes ResultCode;

    HxException(HxResultCodes code, const std::string& message) : runtime_error(message), ResultCode(code) {}
};

}    // namespace Orvane::Hx::WebApi
