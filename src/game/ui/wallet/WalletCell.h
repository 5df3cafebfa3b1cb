#pragma once

#include "base/time/DateTime.h"
#include "game/ui/effects/ShinyMotionController.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/wallet/ItemType.h"

class Label;

// How much there is of a currency, and how it refills by itself.
struct WalletAmount {
	std::int64_t amount = 0;
	std::int64_t maxFreeAmount = 0; // up to which it refills; 0 or less when it does not
	std::optional<DateTime> nextFreeCurrencyTime = {};
};

// One currency of the wallet bar. It counts up and down to a new amount; while a refilling currency is empty it counts
// the time to the next unit instead.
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
	// From now on it appears and disappears at once.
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
