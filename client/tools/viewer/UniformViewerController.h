// Dresses one player in any uniform, in any colours, by day or by night.
#pragma once

#include "client/tools/viewer/ModelViewerController.h"

namespace engine { class Text; }

namespace model_viewer {

class InputContent;
class ModelStage;

class UniformViewerController : public ViewControllerBase {
    COMPONENT(UniformViewerController, ViewControllerBase)

    static constexpr std::uint32_t CARD = 119290108;   // who wears them

    Ref<ModelStage> _uniformView;
    Ref<InputContent> _uniformContent, _socksContent, _mainColorContent, _subColorContent;
    Ref<Text> _keeperText, _highText, _nightText;      // lit while they are on

    struct UniformParam {
        model3d::PlayerLook look;
        bool isHigh = false;
        bool operator==(const UniformParam&) const = default;
    };
    std::optional<UniformParam> _shown;                // none: nobody stands there
    bool _isInitialized = false, _isKeeper = false, _isHigh = false;
    bool _isAskedAgain = false;                        // while he was being dressed

    Routine ApplyView();
    void OnClickApply();
    void OnClickHomeAwayGK();
    void OnClickHighLow();
    void OnClickSkyChange();
    void end() override;

public:
    void OnChange() override;
    std::string GetHeaderText() override { return "ユニフォームビューワ"; }
};

}    // namespace model_viewer
