#pragma once

#include "game/ui/controllers/ViewController.h"

namespace critters {

// A view without fields, for templates that need no logic.
class DummyView : public Component {};

// The controller of a template that needs no logic. The address is chosen by whoever creates it.
class DummyViewController final : public ViewController<Component> {
public:
	DummyViewController(std::string viewAddressOverride, ViewControllerContext& context)
		: ViewController(context), viewAddressOverride(std::move(viewAddressOverride)) {}

	std::string viewAddress() const override { return viewAddressOverride; }

private:
	const std::string viewAddressOverride;
};

} // namespace critters
