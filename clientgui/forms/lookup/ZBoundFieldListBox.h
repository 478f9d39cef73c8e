#pragma once

#include "clientgui/forms/lookup/MaestrosEnLista.h"

#include <QListView>

/// A link field as a list with all records of the linked table, or those below the
/// parent that is chosen beside the control or column `objeto`.
class ZBoundFieldListBox : public QListView, public MaestrosEnLista
{
    Q_OBJECT
    Q_PROPERTY(int count READ count)
    Q_PROPERTY(int currentRow READ currentRow WRITE setCurrentRow)
public:
    ZBoundFieldListBox(QWidget* padre, const ZCIdentificadorPrimario& enlace, const ZCIdentificadorPrimario& visible,
                       const ZCMapObjeto* objeto = nullptr);

    /// Shows the record's master.
    void SetFicha(ZCFicha*);

    int GetFila() const { return currentRow(); }
    void PonFila(int fila) { setCurrentRow(fila); }

    int count() const { return m_modelo ? m_modelo->rowCount() : 0; }
    int currentRow() const { return currentIndex().row(); }
    void setCurrentRow(int fila) { setCurrentIndex(m_modelo ? m_modelo->index(fila) : QModelIndex()); }

signals:
    void currentRowChanged(int nCurSel);

protected slots:
    void onCurrentRowChanged(QModelIndex indexCurrent, QModelIndex);

protected:
    void showEvent(QShowEvent*) override;
};
