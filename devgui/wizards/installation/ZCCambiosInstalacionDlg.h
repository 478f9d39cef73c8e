#pragma once

#include "core/protocol/ZCCambioInstalacion.h"

#include <QDialog>

class QCheckBox;
class QLabel;

/// Says what an installation takes from the records of a solution, or adds up otherwise, before it does. Guesses at
/// what has only another name are there to be confirmed; one that is not counts as lost.
class ZCCambiosInstalacionDlg : public QDialog
{
    Q_OBJECT
public:
    ZCCambiosInstalacionDlg(const QString& solucion, const CambiosInstalacion&, QWidget* parent);

    const CambiosInstalacion& GetCambios() const { return m_cambios; }
    bool Conserva() const;

    /// Shows it. False when somebody has thought better of it.
    static bool Pregunta(const QString& solucion, CambiosInstalacion&, bool& conserva, QWidget* parent);

private:
    void CuentaPerdidas();

    CambiosInstalacion m_cambios;
    QLabel* m_titulo;
    QLabel* m_perdidas;
    QLabel* m_consejo;
    QCheckBox* m_conserva;
};
