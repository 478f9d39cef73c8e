#pragma once

#include <QSplitter>

/// A handle that can be shorter than its splitter is wide.
class ZCSplitterHandle : public QSplitterHandle
{
    Q_OBJECT
public:
    ZCSplitterHandle(Qt::Orientation orientacion, QSplitter* splitter) : QSplitterHandle(orientacion, splitter) {}

    /// So many pixels from its beginning are drawn and can be dragged; -1 for all.
    void SetExtension(int extension);
    int GetExtension() const { return m_extension; }

protected:
    void paintEvent(QPaintEvent* event) override;
    void resizeEvent(QResizeEvent* event) override;

private:
    int m_extension = -1;
};

/// A splitter that remembers the sizes of its panes and can resize in two ways.
class ZCSplitter : public QSplitter
{
    Q_OBJECT
public:
    enum ETipoRedimensionado {
        RedimensionaVecinos = 0, ///< what one pane gains its neighbours lose
        RedimensionaPanel = 1    ///< only the pane before the handle changes, and the splitter with it
    };

    ZCSplitter(Qt::Orientation orientacion, ETipoRedimensionado tipo, QWidget* parent = nullptr);

    /// Records the sizes that the panes have before the new one comes.
    void addWidget(QWidget* widget);
    void SetSizesRegistrados(const QList<int>& sizes) { m_sizes = sizes; }
    /// True while the panes differ from the recorded sizes, as during a drag.
    bool NecesitaResizearSecciones() const { return sizes() != m_sizes; }

protected:
    /// Called after a handle moved, with its place and the number of the pane behind it.
    virtual void OnSplitterMoved(int pos, int index);
    QSplitterHandle* createHandle() override { return new ZCSplitterHandle(orientation(), this); }

private:
    ETipoRedimensionado m_tipo;
    QList<int> m_sizes;
};
