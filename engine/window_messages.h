#pragma once

// Messages of the top-level window that concern the engine, with the numbers that they have on Windows.
namespace WindowMessage {
constexpr unsigned close = 0x0010;
constexpr unsigned run = 0x8000; // our own: the host's message loop turns
} // namespace WindowMessage
