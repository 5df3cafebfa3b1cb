#pragma once

#include "game/store/screens/offers/BaseOfferView.h"

namespace critters {

// An offer that shows its rewards in rows of three, with plus signs between them.
class SimpleOfferView final : public OfferView {
public:
	// Call it after all cards have been added.
	void SetupPlusIcons();

	void List(Members& m) override;

private:
	Ref<Object> plusSign; // has no Rectangle, so that the grid ignores it
};

} // namespace critters
