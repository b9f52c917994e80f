/*
 * Puts a message and its address on the clipboard, at once or after a tap in a window, and writes
 * the game's icon to a file.
 */
#include "client/platform/SNSLink.h"

#include "client/platform/PhoneWindow.h"
#include "engine/asset/Resources.h"
#include "engine/device/Clipboard.h"
#include "engine/device/Files.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"

namespace Qm::SNSLink {

namespace {

constexpr char APP_ICON_NAME[] = "post_icon.png", APP_ICON_RESOURCES_PATH_A[] = "Boot/SNS/icon_a";

std::string join(const std::string& message, const std::string& url) { return url.empty() ? message : message + "\t" + url; }

}    // namespace

void OpenListWindow(const std::string& message, const std::string& url, const std::string& imagePath) {
    const std::string text = join(message, url);
    // The player sees the address on a line of its own, but the copied text has the tab from join.
    // The handler holds its own copy of text, as it runs after this function has returned. With
    // nothing to copy, the action is left empty.
    PhoneWindow::Content content{.title = "共有", .text = url.empty() ? message : message + "\n" + url, .action = text.empty() ? "" : "コピー", .onClosed = [text](bool isChosen) { if (isChosen) Clipboard::Set(text); }};
    // Without a path, or if nothing can be read there, the window comes without a picture.
    if (const auto file = imagePath.empty() ? std::nullopt : Files::Read(imagePath)) content.picture = std::make_shared<Sprite>(Texture::FromPng(*file));
    PhoneWindow::Show(std::move(content));
}

std::string GetAppIconPath() {
    const auto icon = Resources::Load<Sprite>(APP_ICON_RESOURCES_PATH_A);
    const auto file = Files::CacheFolder / APP_ICON_NAME;
    // The path is returned even if the icon wasn't loaded, so callers can't take it as proof that
    // the file exists.
    if (icon) Files::Write(file, icon->Picture->ToPng());
    return file.string();
}

void CopyClipboard(const std::string& message, const std::string& url) { Clipboard::Set(join(message, url)); }

}    // namespace Qm::SNSLink
