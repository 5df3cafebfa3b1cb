#pragma once

class Component;
class Rectangle;

// Lays out what changed, once a frame or when somebody needs a size earlier. The rectangles that wait here decide about
// their own size, and their layout groups hand it down; nothing outside of them is touched.
class Layout {
public:
	// The step of the frame.
	static void Settle();
	static void SettleNow(Rectangle& rectangle);

	static void Add(Rectangle& rectangle);
	// For components that have a say in the layout of their object.
	static void InvalidateMeasure(const Component& component);

private:
	static void SettleWaiting(const Rectangle* around);
	static void AddSleeping(Rectangle& rectangle);
};
