#include "engine/tasks/MainThread.h"
#include "kit/TestFolder.h"

#include <gmock/gmock.h>

int main(int count, char** arguments) {
	testing::InitGoogleMock(&count, arguments);
	MainThread::Claim();
	// No test touches what the player of this machine has saved.
	const TestFolder folder;
	return RUN_ALL_TESTS();
}
