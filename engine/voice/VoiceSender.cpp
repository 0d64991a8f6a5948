/*
 * Turns frames of float samples into Opus packets and hands them to the relay connection for
 * unreliable delivery. A frame has to pass the silence gate first; then a changed bit rate is
 * taken up, and the encoded sound leaves with the next sequence number. The switches are atomics
 * read anew for each frame, while the encoder, the hold count and the sequence have no lock, so
 * one thread at a time may send.
 */
#include "engine/voice/VoiceSender.h"

#include <opus.h>

#include "engine/realtime/RelayConnection.h"
#include "engine/realtime/protocol/RelayLimits.h"

namespace Zorvan {

namespace {

// Of a quiet room, about -54 dB.
constexpr float SilenceLevel = 0.002f;
// The ends of words and the breaks between them are sent too.
constexpr int HeldFrames = VoiceInfo::FramesPerSecond / 2;
// Makes every frame carry a coarse copy of the one before.
constexpr int ExpectedLossPercent = 10;

OpusEncoder* EncoderOf(void* encoder) {
  return static_cast<OpusEncoder*>(encoder);
}

}  // namespace

VoiceSender::VoiceSender(VoiceInfo info, bool isSpeech, std::uint8_t stream,
                         std::shared_ptr<const VoiceSwitches> switches,
                         std::shared_ptr<RelayConnection> connection)
    : _info(info),
      _stream(stream),
      _switches(std::move(switches)),
      _connection(std::move(connection)),
      _encoder(opus_encoder_create(info.SamplingRate, info.Channels,
                                   isSpeech ? OPUS_APPLICATION_VOIP : OPUS_APPLICATION_AUDIO,
                                   nullptr)) {
  if (!_encoder) throw std::invalid_argument("a voice can't have this rate or these channels");
  opus_encoder_ctl(EncoderOf(_encoder), OPUS_SET_INBAND_FEC(isSpeech));
  opus_encoder_ctl(EncoderOf(_encoder), OPUS_SET_PACKET_LOSS_PERC(ExpectedLossPercent));
  opus_encoder_ctl(EncoderOf(_encoder), OPUS_SET_COMPLEXITY(5));
}

VoiceSender::~VoiceSender() {
  opus_encoder_destroy(EncoderOf(_encoder));
}

void VoiceSender::Send(std::span<const float> frame) {
  if (!IsWorthSending(frame)) return;
  // The stored rate starts at 0, so the first frame that passes the gate sets it; later the
  // encoder hears of it only when it differs.
  if (const int wanted = _switches->BitRate; std::exchange(_bitRate, wanted) != wanted) {
    opus_encoder_ctl(EncoderOf(_encoder), OPUS_SET_BITRATE(wanted));
  }
  std::array<unsigned char, RelayLimits::VoiceFrameBytes> sound;
  const int size =
      opus_encode_float(EncoderOf(_encoder), frame.data(), _info.FrameSize() / _info.Channels,
                        sound.data(), sound.size());
  // A negative size is an Opus error. Leaving here uses up no sequence number.
  if (size <= 0) return;
  _connection->Send(Messages::VoiceFrame{.Stream = _stream,
                                         .Group = _switches->Group,
                                         .Sequence = _sequence++,
                                         .Sound = {sound.begin(), sound.begin() + size}},
                    Delivery::Unreliable);
}

bool VoiceSender::IsWorthSending(std::span<const float> frame) {
  float energy = 0;
  for (const float sample : frame) energy += sample * sample;
  // Compares the mean square with the squared level, without a division or a root. An empty frame
  // is not sound, since 0 > 0 fails.
  const bool isSound = energy > SilenceLevel * SilenceLevel * static_cast<float>(frame.size());
  _framesToHold = isSound ? HeldFrames : std::max(_framesToHold - 1, 0);
  // Comes after the count, so that switching off cuts the tail at once and switching on again
  // waits for new sound.
  if (!_switches->IsTransmitting) _framesToHold = 0;
  return _framesToHold > 0;
}

}  // namespace Zorvan
