#pragma once

#include "platform/experiments/ITestSerializer.h"

namespace Velmora::Experiments {

// Keeps the known tests in the preferences, and optionally with a second serializer, such as one in the cloud. What
// cannot be read is dropped.
class DefaultSerializer : public ITestSerializer {
public:
	explicit DefaultSerializer(std::shared_ptr<ITestSerializer> remoteTestSerializer = {})
		: remoteTestSerializer(std::move(remoteTestSerializer)) {}

	void Save(const std::vector<ABTestTest>& tests) override;
	std::vector<ABTestTest> Load() override;
	void Clear() override;

private:
	const std::shared_ptr<ITestSerializer> remoteTestSerializer;
};

// The same for the same tests in any order. It is stored, so it must never change.
std::int32_t CalculateTestsHash(std::vector<ABTestTest> tests);

} // namespace Velmora::Experiments
