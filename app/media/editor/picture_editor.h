/*
 * Holds the entry that is shown and the tool and pen in use, and offers them to QML. What may be
 * edited is not stored but asked of the entry at each call, and the two questions for image and
 * video exclude each other. The tool belongs to the entry and is reset with it, while the pen's
 * colour and width last from one entry to the next.
 */
#pragma once
#include "media/viewer/media_entry.h"
#include <QCoroTask>
#include <QPointer>

enum class EditorTool { none, draw };

// The tools of the viewer, at work on the entry that is shown.
class PictureEditor : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(MediaEntry *entry READ entry WRITE setEntry NOTIFY changed) // null: nothing may be edited
    Q_PROPERTY(bool currentIsEditableImage READ currentIsEditableImage NOTIFY changed)
    Q_PROPERTY(bool currentIsEditableVideo READ currentIsEditableVideo NOTIFY changed)
    Q_PROPERTY(bool isDrawing READ isDrawing NOTIFY changed)
    Q_PROPERTY(QColor drawColor MEMBER m_drawColor NOTIFY penChanged)
    Q_PROPERTY(int widthIndex MEMBER m_widthIndex NOTIFY penChanged)
    Q_PROPERTY(QList<qreal> strokeWidths READ strokeWidths CONSTANT)
public:
    using QObject::QObject;

    MediaEntry *entry() const { return m_entry; }
    void setEntry(MediaEntry *entry);
    // Without an entry, or with one whose file is still empty, both this and its video counterpart
    // are false, so a false here does not mean a video.
    bool currentIsEditableImage() const { return hasFile() && !m_entry->isVideo(); }
    bool currentIsEditableVideo() const { return hasFile() && m_entry->isVideo(); }
    bool isDrawing() const { return m_tool == EditorTool::draw; }
    static QList<qreal> strokeWidths() { return {3, 7, 14}; }

    Q_INVOKABLE void toggleDrawMode();
    Q_INVOKABLE void openTextInput(int label = -1); // -1: for a new one
    // The crop goes on after this returns, and its task is dropped, so QML is not told of the end.
    Q_INVOKABLE void cropCurrentImage() { crop(); }
    Q_INVOKABLE void editCurrentVideo();

Q_SIGNALS:
    void changed();
    void penChanged();
    void textInputWanted(int label);

private:
    bool hasFile() const { return m_entry && !m_entry->file().isEmpty(); }
    QCoro::Task<void> crop();

    // Not owned, and null once the entry is destroyed; hasFile() tests it before the other methods
    // reach through it.
    QPointer<MediaEntry> m_entry;
    EditorTool m_tool = EditorTool::none;
    QColor m_drawColor;
    // An index into strokeWidths(), not a width: 1 stands for 7.
    int m_widthIndex = 1;
};
