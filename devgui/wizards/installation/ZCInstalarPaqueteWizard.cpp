#include "devgui/wizards/installation/ZCInstalarPaqueteWizard.h"

#include "basegui/editors/ZCListBoxCheck.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/ZUserGroup.h"
#include "core/store/InstaladorSolucion.h"
#include "core/store/ZCInstalacionInfo.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "devgui/wizards/ErroresALaVista.h"
#include "devgui/wizards/installation/ZCCambiosInstalacionDlg.h"
#include "devgui/wizards/installation/ZCInstalacionPermisosFinPage.h"
#include "devgui/wizards/installation/ZCInstalacionRunPage.h"
#include "devgui/wizards/installation/ZCQuienTrabajaDlg.h"

#include <QCoreApplication>
#include <QMessageBox>
#include <QProgressBar>
#include <QPushButton>

#include <algorithm>

ZCInstalarPaqueteWizard::ZCInstalarPaqueteWizard(const QString& servidor, const QString& enganche,
                                                 const ZCInstalacionInfo& info, const QString& carpeta, QWidget* parent)
    : ZCInstalacionWizard(servidor, enganche, &info, parent), m_nombre(info.m_nombre), m_version(info.m_version),
      m_carpeta(carpeta)
{
    connect(m_botonCancel, &QPushButton::clicked, this, [this] {
        if (!EstaInstalando())
            return;
        m_cancelada = true;
        m_botonCancel->setEnabled(false);
        ZCEsperaServidor::Abandona();
    });
}

void ZCInstalarPaqueteWizard::RunInstalacion()
{
    InstaladorSolucion instalador(m_servidor, m_enganche, m_carpeta);
    instalador.m_avisa = [this](const QString& paso, int porCiento) {
        m_run->GetBarra()->setValue(porCiento);
        m_run->addTarea(paso);
        QCoreApplication::processEvents(); // "Cancelar", too: nothing else of the wizard can be pressed now
        return !m_cancelada;
    };
    instalador.m_pregunta = [this](const QString& version, const QStringList& nuevas) {
        return Pregunta(version, nuevas);
    };
    instalador.m_confirma = [this](CambiosInstalacion& cambios, bool& conserva) {
        return ZCCambiosInstalacionDlg::Pregunta(m_nombre, cambios, conserva, this);
    };
    instalador.m_espera = [this](const QList<ZCEngancheInfo>& trabajan) {
        return ZCQuienTrabajaDlg(m_nombre, trabajan, this).exec() == QDialog::Accepted;
    };
    QString motivo;
    m_instalada = instalador.Instala(&motivo);
    if (!m_instalada) {
        SetFallo(motivo + QStringLiteral("\n\n") + instalador.GetLoQueHay());
        return;
    }
    m_run->GetBarra()->setValue(100);
    BuscaGrupos(instalador.GetInstanciasApp(), instalador.GetNuevas());
}

bool ZCInstalarPaqueteWizard::Pregunta(const QString& versionAlli, const QStringList& nuevas)
{
    QMessageBox pregunta(QMessageBox::Question, windowTitle(),
                         tr("%1 ya está en el servidor. ¿Sustituirla por la de este paquete?").arg(m_nombre),
                         QMessageBox::Cancel, this);
    QPushButton* sustituye = pregunta.addButton(tr("&Sustituir"), QMessageBox::AcceptRole);
    QString detalle = tr("Versión del servidor: %1\nVersión del paquete: %2\n\nLos registros se conservan. Si esta "
                         "versión les quita algo, "
                         "se pregunta antes.")
                          .arg(versionAlli.isEmpty() ? QStringLiteral("-") : versionAlli,
                               m_version.isEmpty() ? QStringLiteral("-") : m_version);
    if (!nuevas.isEmpty())
        detalle += tr("\n\nEn el servidor son más nuevos, y se perderían sus cambios:\n%1")
                       .arg(nuevas.join(QLatin1Char('\n')));
    pregunta.setTextFormat(Qt::PlainText);
    pregunta.setInformativeText(detalle);
    pregunta.setDefaultButton(nuevas.isEmpty() ? sustituye
                                               : static_cast<QPushButton*>(pregunta.button(QMessageBox::Cancel)));
    pregunta.exec();
    return pregunta.clickedButton() == sustituye;
}

/// Also while no group may run the application: an earlier installation may have ended before anybody was asked.
void ZCInstalarPaqueteWizard::BuscaGrupos(const QList<ZCInstanciaApp>& apps, const QList<ZCInstanciaApp>& nuevas)
{
    // Who does not administer the server is refused, and not told.
    QList<ZUserGroup> grupos;
    LlamadaZatp llamada(LlamadaZatp::Repite, GrupoAdmin, ComAdmin::GrupoDir, m_servidor, m_enganche);
    if (apps.isEmpty() || llamada.Pide({}, RecibeValores(grupos)) != ErrorZatp::OK)
        return;
    m_apps = nuevas;
    for (const ZCInstanciaApp& app : apps) {
        const bool deAlguien = std::any_of(grupos.cbegin(), grupos.cend(), [&app](const ZUserGroup& grupo) {
            return grupo.hasAppPermission(app.m_numero);
        });
        const bool esta = std::any_of(nuevas.cbegin(), nuevas.cend(),
                                      [&app](const ZCInstanciaApp& nueva) { return nueva.m_numero == app.m_numero; });
        if (!deAlguien && !esta)
            m_apps.append(app);
    }
    if (!m_apps.isEmpty())
        for (const ZUserGroup& grupo : qAsConst(grupos))
            m_grupos.append({grupo.id(), grupo.name()});
}

void ZCInstalarPaqueteWizard::populateListBoxGruposUsuarios()
{
    for (const auto& grupo : qAsConst(m_grupos))
        m_permisos->GetGrupos()->addItem(QIcon(), grupo.second, false, grupo.first);
}

bool ZCInstalarPaqueteWizard::DaPermiso(unsigned int codigo)
{
    ZUserGroup grupo;
    unsigned short error = 0;
    if (!RemotoAdminGetGrupoUsuarios(m_servidor, m_enganche, QString::number(codigo), false, grupo, &error))
        return false;
    for (const ZCInstanciaApp& app : qAsConst(m_apps))
        grupo.addAppPermission(app.m_numero);
    return RemotoAdminModGrupoUsuarios(m_servidor, m_enganche, grupo, &error);
}

void ZCInstalarPaqueteWizard::accept()
{
    const ZCListBoxCheck* grupos = m_permisos->GetGrupos();
    for (int fila = 0; fila < grupos->count(); ++fila)
        if (grupos->isChecked(fila) &&
            !ConErroresALaVista(this, [&] { return DaPermiso(grupos->item(fila)->data(Qt::UserRole).toUInt()); }))
            return;
    ZCInstalacionWizard::accept();
}

#include "moc_ZCInstalarPaqueteWizard.cpp"
