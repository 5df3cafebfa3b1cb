#pragma once

#include "game/icons/IAsyncSpriteProvider.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

// One suggestion after a defeat, as a button with an icon.
class DefeatOptionButton final : public Component {
public:
	void Setup(const std::string& descriptionKey, std::shared_ptr<IAsyncSpriteProvider> icon,
		std::function<void()> selectionCallback) {
		Localizer::ApplyLocalization(descriptionText, descriptionKey);
		button->AddListener(std::move(selectionCallback));
		iconImage->SetProvider(std::move(icon));
	}

	void List(Members& m) override { m("button", button)("descriptionText", descriptionText)("iconImage", iconImage); }

private:
	Ref<UiButton> button;
	Ref<Label> descriptionText;
	Ref<AsyncImage> iconImage;
};

} // namespace critters
