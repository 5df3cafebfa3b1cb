#pragma once

#include "velmora/engine/text/Label.h"

namespace critters {

// One toast: it moves up, then destroys itself.
class ToastView : public Component {
public:
	Ref<Label> toastText;
	Ref<Object> plate; // the part that moves

	void SetupToast(const std::string& key, const std::vector<std::string>& tokens);

	void List(Members& m) override;
};

} // namespace critters
