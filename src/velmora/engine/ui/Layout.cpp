#include "velmora/engine/ui/Layout.h"

#include "velmora/engine/ui/Rectangle.h"

#include <algorithm>

namespace velmora {

namespace {

struct Waiting {
	Ref<Rectangle> rectangle;
	int depth;
};

// They keep their capacity, so that a steady frame allocates nothing. References left over from an ended run are false.
std::vector<Waiting> waiting;
std::vector<Waiting> batch;

bool LiesIn(const Object* object, const Object& above) {
	while (object && object != &above) object = object->parent();
	return object != nullptr;
}

int DepthOf(const Object& object) {
	int depth = 0;
	for (const Object* above = object.parent(); above; above = above->parent()) ++depth;
	return depth;
}

} // namespace

void Layout::Add(Rectangle& rectangle) {
	if (rectangle.waiting) return;
	rectangle.waiting = true;
	waiting.push_back({&rectangle, 0});
}

void Layout::InvalidateMeasure(const Component& component) {
	if (Rectangle* rectangle = component.object().transform().rectangle()) rectangle->InvalidateMeasure();
}

void Layout::Settle() { SettleWaiting(nullptr); }

void Layout::SettleNow(Rectangle& rectangle) {
	// What is inactive was not queued when it changed.
	if (!rectangle.object().isActive()) {
		AddSleeping(rectangle);
		for (Rectangle* above = rectangle.above(); above; above = above->above()) Add(*above);
	}
	SettleWaiting(&rectangle);
}

void Layout::AddSleeping(Rectangle& rectangle) {
	rectangle.stale = true;
	rectangle.ClearMeasurements();
	if (!rectangle.groupAbove()) Add(rectangle);
	for (Object* child : rectangle.object().children()) {
		if (child->isActiveLocally() && child->transform().rectangle()) AddSleeping(*child->transform().rectangle());
	}
}

// From the outermost inwards: a rectangle may change the size of those inside it, which then wait in turn.
void Layout::SettleWaiting(const Rectangle* around) {
	while (!waiting.empty()) {
		auto chosen = std::partition(waiting.begin(), waiting.end(), [&](const Waiting& each) {
			if (!around || !each.rectangle) return false;
			const Object& object = each.rectangle->object();
			return !LiesIn(&object, around->object()) && !LiesIn(&around->object(), object);
		});
		if (chosen == waiting.end()) return;
		batch.assign(chosen, waiting.end());
		waiting.erase(chosen, waiting.end());
		for (Waiting& each : batch) each.depth = each.rectangle ? DepthOf(each.rectangle->object()) : 0;
		std::sort(batch.begin(), batch.end(),
			[](const Waiting& left, const Waiting& right) { return left.depth < right.depth; });
		for (const Waiting& each : batch) {
			Rectangle* rectangle = each.rectangle.get();
			if (!rectangle) continue;
			if (around || rectangle->object().isActive()) {
				rectangle->FitContent();
				rectangle->Settle();
			}
			rectangle->waiting = false;
		}
	}
}

} // namespace velmora
