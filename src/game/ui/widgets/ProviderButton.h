#pragma once

#include "game/ui/widgets/UiButton.h"
#include "velmora/platform/account/ProviderType.h"

namespace critters {

// The button of one sign-in provider. It shows whether the account is linked to that provider.
class ProviderButton : public Component {
public:
	Ref<Object> connectedIcon;
	Ref<Button> button;
	Ref<Image> badge;
	ProviderType providerType{};
	std::function<void()> onClick;

	// Call once.
	void Setup(bool isLinked);
	void SetState(bool isLinked);

	void List(Members& m) override;
};

} // namespace critters
