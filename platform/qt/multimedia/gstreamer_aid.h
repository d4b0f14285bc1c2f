#pragma once

// What recording and playing need where Qt does it with GStreamer, and has no setting for. Elsewhere it does
// nothing.
namespace gstreamerAid {
void install(); // before a session or a player is made

// Qt joins the encoder to the running sources before it has started the encoder, and a source that delivers
// in between falls asleep for good. Meanwhile, what they deliver has to be dropped.
void dropInput(bool drop);
} // namespace gstreamerAid
