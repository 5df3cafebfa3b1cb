/*
 * Works on a copy of the text and looks back from each small letter to decide whether a sentence
 * starts there.
 */
#include "velmora/base/text/Sentences.h"

#include "velmora/base/text/Text.h"

namespace velmora {

std::string CapitalizeSentences(std::string_view text) {
	std::string result(text);
	for (std::size_t i = 0; i < result.size(); ++i) {
		if (result[i] < 'a' || result[i] > 'z') continue;
		const std::string_view before = text.substr(0, i);
		const std::string_view sentence = Trim(before);
		// Trimming must have removed something after the mark: "a. b" gives "A. B", but "a.b"
		// gives "A.b".
		const bool followsMark = !sentence.empty() && sentence.end() != before.end() &&
			std::string_view(".!?").contains(sentence.back());
		if (i == 0 || followsMark) result[i] = static_cast<char>(result[i] - 'a' + 'A');
	}
	return result;
}

} // namespace velmora
