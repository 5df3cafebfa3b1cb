#pragma once

#include "game/ui/widgets/AsyncImage.h"
#include "game/wallet/AmountText.h"
#include "velmora/engine/text/Label.h"

namespace critters {

// The cell that shows the coins of the idle rewards.
class AFKCurrencyCell final : public Component {
public:
	void Setup(std::shared_ptr<IAsyncSpriteProvider> spriteProvider, std::int64_t amountValue) {
		icon->SetProvider(std::move(spriteProvider));
		amount->SetText(ToGroupedString(amountValue));
	}

	void List(Members& m) override { m("icon", icon)("amount", amount); }

private:
	Ref<AsyncImage> icon;
	Ref<Label> amount;
};

} // namespace critters
