#pragma once

namespace app {

/// Reports as content problems: a key that a language lacks or leaves empty, a translation whose placeholders differ
/// from the English text's, and a key that two areas define. Gives the number of keys.
int CheckTextTables();

} // namespace app
