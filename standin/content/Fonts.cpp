#include "standin/content/Fonts.h"

#include "engine/text/Font.h"

namespace content {

Files MakeFonts() {
    return {{"Font/Default.otf", engine::Font::SystemFile("SemiBold")}, {"Font/Default.bold.otf", engine::Font::SystemFile("ExtraBold")}};
}

}    // namespace content
