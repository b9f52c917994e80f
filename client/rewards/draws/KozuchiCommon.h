// What the lucky mallet has brought, on its way from the present box to the screen that shows it:
//
//     KozuchiCommon::SetData(WorkData::Work::Result().User().OpenMail().KozuchiResults());
//     SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kKozuchiTop);
#pragma once

#include "client/Client.h"

namespace Qm::WorkData { template <class T> struct WorkNodeDic; }
namespace Qm::WorkData::Result::Common { struct KozuchiResultWork; }

namespace KozuchiCommon {

enum class MoneyIcon { None = -1, Coin = 0, Bill = 1, Banknote = 2 };
inline constexpr int MAX_MONEY_ICON_NUM = 3;

struct MoneyElm {
    std::uint32_t Value = 0;
    MoneyIcon Icon = MoneyIcon::None;                  // none: its mallet is unknown, and it isn't shown
};

struct ResultElm {                                     // one mallet
    std::uint32_t KozuchiId = 0, TapNum = 0;
    std::vector<MoneyElm> Moneys;
};

void SetData(const Qm::WorkData::WorkNodeDic<Qm::WorkData::Result::Common::KozuchiResultWork>& results);
const std::vector<ResultElm>& GetResults();
MoneyIcon GetMoneyIconType(std::uint32_t kozuchiId, std::uint32_t value);
void SetDummyData();                                   // for developers

}    // namespace KozuchiCommon
