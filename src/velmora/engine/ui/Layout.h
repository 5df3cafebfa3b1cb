#pragma once

namespace velmora {

class Component;
class Rectangle;

// The incremental layout pass: lays out the dirty rectangles once per frame, or earlier on demand. Only layout roots
// are queued: they decide their own size, and their layout groups arrange what is below. Nothing else is touched.
class Layout {
public:
	// Called once per frame, in the layout phase.
	static void Settle();
	static void SettleNow(Rectangle& rectangle);

	static void Add(Rectangle& rectangle);
	// For components that have a say in the layout of their object.
	static void InvalidateMeasure(const Component& component);

private:
	static void SettleWaiting(const Rectangle* around);
	static void AddSleeping(Rectangle& rectangle);
};

} // namespace velmora
