#pragma once

#include "engine/data/Data.h"

namespace engine {

// All component classes that objects may have, with the fields that stored data fills and the handlers that widgets call:
//
//     {"classes": {"Stadium": {"is": ["Component"], "handlers": ["OnClickBack"],
//                              "fields": {"_txtRank": {"reference": "engine::Text"}, "_rows": {"list": {"record": "Stadium::Row"}}}}},
//      "records": {"Stadium::Row": {"count": {"value": "int"}}},
//      "stores": ["match::MatchCameraFixedConfig"]}
//
// The last are the records that stores may hold: see Store.h.
Data DescribeClasses();

}    // namespace engine
