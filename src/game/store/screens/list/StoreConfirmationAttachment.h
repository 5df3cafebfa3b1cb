#pragma once

#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

namespace critters {

// The image in a cell of the list store. The confirmation popup shows a copy of it, with a frame.
class StoreConfirmationAttachment final : public Component {
public:
	void ShowFrame(bool show) { frame->SetActive(show); }

	void List(Members& m) override { m("frame", frame); }

private:
	Ref<Object> frame;
};

} // namespace critters
