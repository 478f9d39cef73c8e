/*
 * Declares the page of optional fields, whose marks leave through GetDatos; EnDisableControles
 * ties the two index boxes to their fields, and nextPage may skip the links.
 */
#pragma once

#include "devgui/wizards/table/ZCNuevaTablaWizard.h"

class QCheckBox;

/// Fields that many tables have.
class ZCNuevaTablaCamposPage : public ZCNuevaTablaWizardPage
{
    Q_OBJECT
public:
    explicit ZCNuevaTablaCamposPage(ZCNuevaTablaWizard*);

    void GetDatos(DatosTabla&) const;
    ZCWizardPage* nextPage() override;

public slots:
    void EnDisableControles();

private:
    QCheckBox* m_fecha;
    QCheckBox* m_indiceFecha;
    QCheckBox* m_observaciones;
    QCheckBox* m_foto;
    QCheckBox* m_telefono;
    QCheckBox* m_indiceTelefono;
};
