#pragma once

#include "devgui/wizards/installation/ZCInstalacionWizard.h"

#include "core/store/InstaladorSolucion.h"
#include "core/store/ZCInstanciaApp.h"

/// Installs an unpacked package. Who administers the server is asked which groups may run what is new there.
class ZCInstalarPaqueteWizard : public ZCInstalacionWizard
{
    Q_OBJECT
public:
    /// The session is one for development.
    ZCInstalarPaqueteWizard(const QString& servidor, const QString& enganche, const ZCInstalacionInfo&,
                            const QString& carpeta, QWidget* parent);

    bool EstaInstalada() const { return m_instalada; }

    void RunInstalacion() override;
    bool HayInstanciasCreadas() const override { return !m_grupos.isEmpty(); }
    void populateListBoxGruposUsuarios() override;

    /// Gives the permissions; when one is refused, the page stays.
    void accept() override;

private:
    bool Pregunta(const InstaladorSolucion::Existente&);
    void BuscaGrupos(const QList<ZCInstanciaApp>& apps, const QList<ZCInstanciaApp>& nuevas);
    bool DaPermiso(unsigned int grupo);

    const QString m_nombre;
    const QString m_version;
    const QString m_carpeta;
    bool m_cancelada = false;
    bool m_instalada = false;
    QList<ZCInstanciaApp> m_apps;                 ///< to give permission for
    QList<QPair<unsigned int, QString>> m_grupos; ///< number and name; none when nobody is to be asked
};
