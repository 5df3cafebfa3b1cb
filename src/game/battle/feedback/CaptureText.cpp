/*
 * Plays a flight as one sequence: the ball is hidden, appears after the wait, moves to
 * finalPosition and shrinks away on arrival. The whole object is then destroyed.
 */
#include "game/battle/feedback/CaptureText.h"

#include "game/battle/simulation/DestroyWhenCompleted.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/picture/Graphic.h"

namespace critters {

namespace {

constexpr double WaitSeconds = 1;
constexpr double FlightSeconds = 1;
constexpr double ShrinkSeconds = 0.3;

} // namespace

void CaptureText::List(Members& m) { m("captureBall", captureBall)("finalPosition", finalPosition); }

void CaptureText::OnStarted() {
	Object& ball = captureBall->object();
	ball.SetActive(false);
	Sequence flight;
	// The sequence runs on after this method returns, so the ball is held by a reference that is
	// checked before use.
	flight.InsertCallback(WaitSeconds, [ball = Ref<Object>(&ball)] {
		if (ball) ball->SetActive(true);
	});
	flight.Insert(WaitSeconds, MoveWorldTo(ball, finalPosition, FlightSeconds).SetEasing(Easing::OutSine));
	flight.Insert(
		WaitSeconds + FlightSeconds - ShrinkSeconds, ScaleTo(ball, 0.0f, ShrinkSeconds).SetEasing(Easing::InOutSine));
	DestroyWhenCompleted(flight, object());
}

} // namespace critters
