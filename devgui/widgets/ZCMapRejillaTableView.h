#pragma once

#include "basegui/models/ZCDragTableView.h"

#include <QPair>
#include <QPersistentModelIndex>
#include <QVariant>

class ZCMapObjeto;

/// A table that looks as a Rejilla object says. What is typed after a click into a cell that can be edited goes there.
class ZCMapRejillaTableView : public ZCDragTableView
{
    Q_OBJECT
public:
    explicit ZCMapRejillaTableView(QWidget* padre = nullptr);

    /// Colours, lines, heights, headers and selection; null leaves the look as it is.
    void Init(const ZCMapObjeto* rejilla);
    /// Gives the columns the widths of the object, and with `modos` also the way in which they change them.
    void RedimensionaColumnas(bool modos);
    int CalculaAnchoOriginalMap() const;
    int CalculaAltoHeaderSegunFonts() const;
    /// Somebody marks rows: a click with Ctrl or Shift is under way, and no cell opens.
    bool SoloMarca() const { return m_soloMarca; }
    /// The selection looks the same when the window is not active.
    void SetSiempreColoresActivos();

    const ZCMapObjeto* m_mapaRejilla = nullptr;
    bool m_bIgnoraCloseEditor = false; ///< the next close of an editor does not take place

    using ZCDragTableView::edit;

signals:
    /// In a cell, shown and with the keyboard.
    void editorAbierto(QWidget* editor, const QModelIndex& celda);
    void signalDoubleClickNoIndex();
    void signalSimpleClickNoIndex();
    /// For other programs: before an editor closes.
    void signalCloseEditor(QWidget* pEditor, QAbstractItemDelegate::EndEditHint hint);

protected slots:
    void closeEditor(QWidget* pEditor, QAbstractItemDelegate::EndEditHint hint) override;

protected:
    bool edit(const QModelIndex& celda, EditTrigger porque, QEvent* evento) override;
    bool eventFilter(QObject* objeto, QEvent* evento) override;
    void mousePressEvent(QMouseEvent* evento) override;
    void mouseReleaseEvent(QMouseEvent* evento) override;
    void mouseDoubleClickEvent(QMouseEvent* evento) override;
    void resizeEvent(QResizeEvent* evento) override;

private:
    void EstiraColumnas();

    void MiraTeclas(const QMouseEvent*);

    bool m_soloMarca = false;
    bool m_dobleClick = false;
    bool m_sueltaDoble = false;      ///< the mouse button goes up after a double click
    QPersistentModelIndex m_pulsada; ///< the cell of the last click
    /// Its column, and whose row it is: they find it when the list was filled anew since.
    QPair<int, QVariant> m_nombrePulsada{-1, {}};
    QPersistentModelIndex m_abierta; ///< by a click, which may be the first half of a double one
    bool m_estira = false;           ///< not where the widths themselves are edited
};
