#pragma once

#include "game/ui/effects/ShinyMotionController.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/time/DateTime.h"

namespace velmora {
class Label;
}

namespace critters {

// The amount of a currency, and how it refills over time.
struct WalletAmount {
	std::int64_t amount = 0;
	std::int64_t maxFreeAmount = 0; // the limit of the refill; 0 or less for no refill
	std::optional<DateTime> nextFreeCurrencyTime = {};
};

// The cell of one currency in the wallet bar. It animates the counter to a new amount. For a currency that refills over
// time, an empty cell shows a countdown to the next unit.
class WalletCell : public Component {
public:
	Ref<AsyncImage> icon;
	Ref<Label> label;
	Ref<ShinyMotionController> shinyController;

	void Setup(ItemType currencyType, std::shared_ptr<IAsyncSpriteProvider> sprite, const WalletAmount& initial);
	void UpdateValue(const WalletAmount& value);
	void SetLabel(const WalletAmount& value);
	void Show();
	void Hide();
	// From now on the cell appears and disappears without animation.
	void DisableMotion();
	Vector3 iconPosition() const;

	void List(Members& m) override;
	void OnUpdate() override;

private:
	void CountTo(std::int64_t amount);

	WalletAmount shown;
	double updateTimer = 0;
	Tween updateSequence;
	Tween presentationSequence;
	bool isPresented = true;
	bool animated = true;
};

} // namespace critters
