#pragma once

#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Button.h"
#include "velmora/engine/ui/TextInput.h"

namespace velmora {

// A popup that asks for an e-mail address. It destroys itself before it calls back.
class DummyProviderLoginPopup : public Component {
public:
	Ref<Label> title;
	Ref<TextInput> email;
	Ref<Button> cancel;
	Ref<Button> confirm;

	static DummyProviderLoginPopup& Open();
	void List(Members& m) override;
	void Setup(const std::string& providerName,
		std::function<void(const std::string& token, const std::string& email)> confirmAction,
		std::function<void()> cancelAction);
};

} // namespace velmora
