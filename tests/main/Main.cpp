#include "kit/TestFolder.h"
#include "velmora/base/Owned.h"
#include "velmora/engine/picture/Screen.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/engine/tasks/WorkerPool.h"

#include <gmock/gmock.h>

namespace {

// A test without an engine may leave work with the workers or the main thread, which the next test must not meet.
// Nor must it meet what an app leaves behind: a closed queue, and the size of its window.
class FinishLeftovers : public testing::EmptyTestEventListener {
	void OnTestEnd(const testing::TestInfo&) override {
		WorkerPool::Stop();
		MainThread::RunPosted();
		Owned::FreeReleased();
		MainThread::Claim();
		Screen::Fit(static_cast<int>(Screen::Width), static_cast<int>(Screen::LowestHeight));
	}
};

} // namespace

int main(int count, char** arguments) {
	testing::InitGoogleMock(&count, arguments);
	MainThread::Claim();
	testing::UnitTest::GetInstance()->listeners().Append(new FinishLeftovers);
	// No test touches what the player of this machine has saved.
	const TestFolder folder;
	return RUN_ALL_TESTS();
}
