#include "game/shell/LoadOverlayViewController.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {

Task<> CloseAfter(Token operation, TimeSpan timeout, CancellationToken cancellation) {
	co_await Delay(timeout.totalSeconds(), cancellation);
	operation->Dispose();
}

} // namespace

Token LoadOverlayViewController::AddOperation(TimeSpan timeout) {
	Show();
	++openOperations;
	const auto timer = std::make_shared<CancellationSource>(std::initializer_list{disposeTokenSource.token()});
	// The token acts only once, although both the caller and the timeout may dispose it.
	const Token operation = MakeToken(WhileAlive(this, [this, timer] {
		timer->Cancel();
		RemoveOperation();
	}));
	CloseAfter(operation, timeout, timer->token()).Forget();
	return operation;
}

void LoadOverlayViewController::RemoveOperation() {
	if (--openOperations == 0) Hide();
}

void LoadOverlayViewController::Show() {
	if (view) view->object().SetActive(true);
}

void LoadOverlayViewController::Hide() {
	if (view) view->object().SetActive(false);
}

} // namespace critters
