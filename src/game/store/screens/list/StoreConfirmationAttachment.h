#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

// The picture in a cell of the list store. The question before a purchase shows a copy of it, in a frame.
class StoreConfirmationAttachment final : public Component {
public:
	void ShowFrame(bool show) { frame->SetActive(show); }

	void List(Members& m) override { m("frame", frame); }

private:
	Ref<Object> frame;
};
