#include "velmora/platform/playtest/recording/LegacyTouchRecorder.h"

#include "velmora/engine/picture/RenderTarget.h"
#include "velmora/engine/picture/Screen.h"
#include "velmora/engine/ui/Input.h"

namespace velmora::Playtests {

namespace {

struct Position {
	float x = 0;
	float y = 0;

	void List(Members& m) { m("x", x)("y", y); }
};

struct TouchRecordData {
	Position normalizedPosition;
	std::int32_t fingerId = 0;

	void List(Members& m) { m("NormalizedPosition", normalizedPosition)("FingerId", fingerId); }
};

} // namespace

DataPayload LegacyTouchRecorder::RecordData(int frameNumber) {
	const auto [width, height] = RenderTarget::screenSize();
	std::vector<TouchRecordData> touches;
	for (const Touch& touch : Input::Current().touches()) {
		const Vector2 pixel = Screen::ToPixels(touch.position);
		touches.push_back({{pixel.x / width, (height - pixel.y) / height}, touch.finger});
	}
	if (touches.empty()) return {};
	return {frameNumber, "touches", ToJsonValue(touches)};
}

} // namespace velmora::Playtests
