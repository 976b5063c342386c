#pragma once

#include "foundation/Prelude.h"

// What the time services answer, under their own field names.
namespace app {

struct GetServerTimeResponse {
    std::string serverTime;
    FIELDS(serverTime)
};

struct TessalyTeamDateResult {
    std::string timezone;
    std::string action;
    std::string zone;
    std::string date;
    std::string date_2;
    std::string year;
    std::string month;
    std::string day;
    std::string month_name;
    std::string day_name;
    FIELDS(timezone, action, zone, date, date_2, year, month, day, month_name, day_name)
};

struct TessalyTeamTimeResult {
    std::string timezone;
    std::string action;
    std::string zone;
    std::string time;
    std::string houre;
    std::string minute;
    std::string second;
    FIELDS(timezone, action, zone, time, houre, minute, second)
};

template <class Result>
struct TessalyTeamDto {
    bool ok = false;
    std::string status;
    int status_code = 0;
    Result result;
    FIELDS(ok, status, status_code, result)
};

using TessalyTeamDateDto = TessalyTeamDto<TessalyTeamDateResult>;
using TessalyTeamTimeDto = TessalyTeamDto<TessalyTeamTimeResult>;

} // namespace app
