/*
 * Keeps an index into a list of sprites and shows the chosen one. Each change goes through
 * SetValue, which also redraws.
 */
#include "client/common/widgets/ImageSelecter.h"

#include "client/framework/ui/ShowSprite.h"

STORED(ImageSelecter, _spriteList, _value, AutoSetNativeSize)

Ref<Image> ImageSelecter::TargetImage() const { return Owner()->Get<Image>(); }

std::shared_ptr<Sprite> ImageSelecter::chosen() const {
    // An index outside the list and an empty entry both end as null, so callers have one case to
    // check.
    return _value >= 0 && _value < MaxValue() ? _spriteList[std::size_t(_value)] : nullptr;
}

void ImageSelecter::SetValue(int value) {
    _value = value;
    show();
}

std::optional<std::string> ImageSelecter::StringValue() const {
    const auto sprite = chosen();
    return sprite ? std::optional(sprite->Name) : std::nullopt;
}

void ImageSelecter::SetStringValue(std::string_view name) {
    const auto found = std::ranges::find_if(_spriteList, [&](auto& each) { return each && each->Name == name; });
    // Without a match the index becomes -1, which hides the image and does not keep the old
    // picture.
    SetValue(name.empty() || found == _spriteList.end() ? -1 : int(found - _spriteList.begin()));
}

void ImageSelecter::show() {
    const auto image = TargetImage();
    const auto sprite = chosen();
    Qm::ShowSprite(image, sprite);
    if (image && sprite && AutoSetNativeSize) image->SetNativeSize();
}
