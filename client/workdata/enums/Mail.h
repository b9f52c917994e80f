// The present box.
#pragma once

namespace CSDEF::MAIL {

constexpr int ALERT_THRESHOLD = 99, MAIL_BOX_MAX = 99;

}    // namespace CSDEF::MAIL
