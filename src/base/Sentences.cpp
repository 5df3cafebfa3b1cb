#include "base/Sentences.h"

std::string CapitalizeSentences(std::string_view text) {
	constexpr std::string_view blanks = " \t\n\r\f\v";
	std::string result(text);
	for (std::size_t i = 0; i < result.size(); ++i) {
		if (result[i] < 'a' || result[i] > 'z') continue;
		const std::size_t before = i == 0 ? std::string::npos : result.find_last_not_of(blanks, i - 1);
		const bool followsMark = before != std::string::npos && before + 1 < i &&
			std::string_view(".!?").contains(result[before]);
		if (i == 0 || followsMark) result[i] = static_cast<char>(result[i] - 'a' + 'A');
	}
	return result;
}
