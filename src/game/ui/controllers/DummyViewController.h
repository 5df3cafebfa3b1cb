#pragma once

#include "game/ui/controllers/ViewController.h"

// A view without fields.
class DummyView : public Component {};

// Shows any template, for what needs no logic.
class DummyViewController final : public ViewController<Component> {
public:
	DummyViewController(std::string viewAddressOverride, ViewControllerContext& context)
		: ViewController(context), viewAddressOverride(std::move(viewAddressOverride)) {}

	std::string viewAddress() const override { return viewAddressOverride; }

private:
	const std::string viewAddressOverride;
};
