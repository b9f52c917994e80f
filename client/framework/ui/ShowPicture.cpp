#include "client/framework/ui/ShowPicture.h"

#include "client/framework/scene/ResidentManager.h"

// Stands beside an image and knows what is on its way to it.
class ExpectedPicture : public Component {
    COMPONENT(ExpectedPicture, Component)

    void OnDestroyed() override { Loading.Stop(); }

public:
    Running Loading;
};
STORED(ExpectedPicture)

namespace Qm {

namespace {

Routine showWhenLoaded(Ref<Image> image, Answer<std::shared_ptr<Sprite>> load) { ShowSprite(image, co_await std::move(load)); }

}    // namespace

// The load goes on while the image's row is hidden.
void ShowPicture(Ref<Image> image, Answer<std::shared_ptr<Sprite>> load) {
    if (!image) return;
    const auto expected = GetOrAdd<ExpectedPicture>(image->Owner());
    expected->Loading.Stop();
    ShowSprite(image, {});
    expected->Loading = ResidentManager::Instance()->Start(showWhenLoaded(image, std::move(load)));
}

}    // namespace Qm
