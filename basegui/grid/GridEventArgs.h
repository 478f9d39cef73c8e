#pragma once

#include "basegui/grid/GridTypes.h"

#include <QMetaType>
#include <QPoint>
#include <QString>
#include <QVariant>

class QMenu;

// What the signals of a grid hand over. They are valid while the signal is sent.

namespace Qtitan {

class GridRow;

class EditorEventArgs
{
public:
    EditorEventArgs(const GridRow* fila, int mostrada, int columna, int activacion)
        : m_fila(fila), m_mostrada(mostrada), m_columna(columna), m_activacion(activacion)
    {
    }
    /// The row's place among those that are shown.
    int row() const { return m_mostrada; }
    const GridRow* GetFila() const { return m_fila; }
    int column() const { return m_columna; }
    /// One of GridActivation.
    int activation() const { return m_activacion; }
    /// No editor opens.
    void setHandled() { m_hecho = true; }
    bool isHandled() const { return m_hecho; }

private:
    const GridRow* m_fila;
    int m_mostrada, m_columna, m_activacion;
    bool m_hecho = false;
};

class RowClickEventArgs
{
public:
    explicit RowClickEventArgs(const GridRow* fila) : m_fila(fila) {}
    /// Null below the rows.
    const GridRow* row() const { return m_fila; }

private:
    const GridRow* m_fila;
};

class SummaryTextEventArgs
{
public:
    SummaryTextEventArgs(int columna, int tipo, const QVariant& valor, const QString& texto)
        : m_columna(columna), m_tipo(tipo), m_valor(valor), m_texto(texto)
    {
    }
    int column() const { return m_columna; }
    int type() const { return m_tipo; }
    const QVariant& value() const { return m_valor; }
    const QString& text() const { return m_texto; }
    void setText(const QString& texto) { m_texto = texto; }

private:
    int m_columna, m_tipo;
    QVariant m_valor;
    QString m_texto;
};

class SummaryGroupTextEventArgs : public SummaryTextEventArgs
{
public:
    using SummaryTextEventArgs::SummaryTextEventArgs;
};

class ColumnGroupArgs
{
public:
    explicit ColumnGroupArgs(int columna) : m_columna(columna) {}
    int column() const { return m_columna; }

private:
    int m_columna;
};

class GridHitInfo
{
public:
    GridHitInfo(int donde, int fila, int columna) : m_donde(donde), m_fila(fila), m_columna(columna) {}
    /// One of GridHit.
    int info() const { return m_donde; }
    int row() const { return m_fila; }
    int column() const { return m_columna; }

private:
    int m_donde, m_fila, m_columna;
};

class ContextMenuEventArgs
{
public:
    ContextMenuEventArgs(QMenu* menu, const GridHitInfo& donde, const QPoint& global)
        : m_menu(menu), m_donde(donde), m_global(global)
    {
    }
    /// The component's own.
    QMenu* contextMenu() const { return m_menu; }
    const GridHitInfo& hitInfo() const { return m_donde; }
    /// Where it opens: at the pointer, or by the keyboard at the current row.
    const QPoint& globalPos() const { return m_global; }
    /// The component shows none.
    void setHandled() { m_hecho = true; }
    bool isHandled() const { return m_hecho; }

private:
    QMenu* m_menu;
    GridHitInfo m_donde;
    QPoint m_global;
    bool m_hecho = false;
};

} // namespace Qtitan

Q_DECLARE_METATYPE(Qtitan::ColumnGroupArgs*)
