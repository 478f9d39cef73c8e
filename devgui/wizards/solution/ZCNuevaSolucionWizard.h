#pragma once

#include "basegui/app/ZCComplexWizard.h"

class ZCMapCaja;
class ZCNuevaSolucionCajasPage;
class ZCNuevaSolucionCajasSharedPage;
class ZCNuevaSolucionFinPage;
class ZCNuevaSolucionIdiomasPage;
class ZCNuevaSolucionInicioPage;
class ZCNuevaSolucionPlantillasPage;

/// Asks what a new solution is to be: its name and server, the boxes that it begins with, what these inherit, and their
/// languages. It makes nothing: `NuevaSolucion` (Asistentes.h) does.
class ZCNuevaSolucionWizard : public ZCComplexWizard
{
    Q_OBJECT
public:
    /// Which boxes there are at first.
    enum EPlantilla { Vacia = 0, Datos = 1, Aplicacion = 2, DatosAplicacion = 3 };

    explicit ZCNuevaSolucionWizard(QWidget* parent);

    void AddServidores(const QStringList&);
    void SetServidor(const QString&);

    QString GetNombre() const;
    bool EsLocal() const;
    bool EsShared() const;
    QString GetServidor() const;
    int GetPlantilla() const;
    QString GetPlantillaDescripcion() const;
    bool TienePlantillaConCajasDatos() const;
    bool TienePlantillaConCajasAplicacion() const;
    QString GetNombreCaja1() const;
    QString GetNombreCaja2() const;
    QString GetNombreCaja3() const;
    /// Into a locked box.
    void GetIdiomasToCaja(ZCMapCaja*) const;
    /// Whether there are boxes of shared solutions that the new ones may inherit. The first call asks the servers.
    bool HayCajasShared() const;
    /// Appends those that are ticked: headers, which live as long as the wizard.
    void GetCajasShared(QList<ZCMapCaja*>&) const;

private:
    friend class ZCNuevaSolucionInicioPage;
    friend class ZCNuevaSolucionPlantillasPage;
    friend class ZCNuevaSolucionCajasPage;
    friend class ZCNuevaSolucionCajasSharedPage;
    friend class ZCNuevaSolucionIdiomasPage;

    ZCNuevaSolucionInicioPage* m_inicio;
    ZCNuevaSolucionPlantillasPage* m_plantillas;
    ZCNuevaSolucionCajasPage* m_cajas;
    ZCNuevaSolucionCajasSharedPage* m_cajasShared;
    ZCNuevaSolucionIdiomasPage* m_idiomas;
    ZCNuevaSolucionFinPage* m_fin;
};
