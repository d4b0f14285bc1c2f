#pragma once

// Opens a console for this process and sends its output there.
void AttachDebugConsole();
