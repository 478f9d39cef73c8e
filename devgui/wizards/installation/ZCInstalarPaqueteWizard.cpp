/*
 * Installs a package through an InstaladorSolucion, which reports progress and asks its questions
 * by way of the callbacks set in RunInstalacion. After a success, BuscaGrupos works out which
 * applications need a permission and which groups could get it. If m_grupos is then not empty, the
 * run page leads to the page with the groups, which is filled from that list. accept finally gives
 * each ticked group permission for everything in m_apps.
 */
#include "devgui/wizards/installation/ZCInstalarPaqueteWizard.h"

#include "basegui/editors/ZCListBoxCheck.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/ZUserGroup.h"
#include "core/store/InstaladorSolucion.h"
#include "core/store/ZCInstalacionInfo.h"
#include "core/values/Lectura.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "devgui/wizards/ErroresALaVista.h"
#include "devgui/wizards/installation/ZCCambiosInstalacionDlg.h"
#include "devgui/wizards/installation/ZCInstalacionPermisosFinPage.h"
#include "devgui/wizards/installation/ZCInstalacionRunPage.h"
#include "devgui/wizards/installation/ZCQuienTrabajaDlg.h"

#include <QLocale>
#include <QMessageBox>
#include <QProgressBar>
#include <QPushButton>

#include <algorithm>

ZCInstalarPaqueteWizard::ZCInstalarPaqueteWizard(const QString& servidor, const QString& enganche,
                                                 const ZCInstalacionInfo& info, const QString& carpeta, QWidget* parent)
    : ZCInstalacionWizard(servidor, enganche, &info, parent), m_nombre(info.m_nombre), m_version(info.m_version),
      m_carpeta(carpeta)
{
    // reject does nothing while the installation runs, so the cancel button needs this way of its
    // own then. In the other phases it returns at once.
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
        DejaPasarSucesos(); // "Cancelar", too: nothing else of the wizard can be pressed now
        // Read after events have been let through, so a click that was waiting counts for this
        // very report. Nothing clears m_cancelada, so all later reports return false, too.
        return !m_cancelada;
    };
    instalador.m_pregunta = [this](const InstaladorSolucion::Existente& existente) { return Pregunta(existente); };
    instalador.m_confirma = [this](CambiosInstalacion& cambios, bool& conserva) {
        return ZCCambiosInstalacionDlg::Pregunta(m_nombre, cambios, conserva, this);
    };
    instalador.m_espera = [this](const QList<ZCEngancheInfo>& trabajan) {
        return ZCQuienTrabajaDlg(m_nombre, trabajan, this).exec() == QDialog::Accepted;
    };
    QString motivo;
    m_instalada = instalador.Instala(&motivo);
    // Stands before the check for failure, so that projects already set aside are named on the end
    // page even when the installation fails afterwards.
    if (!instalador.GetApartadas().isEmpty())
        SetNota(tr("Lo que había en el servidor se ha guardado en este equipo: %1. Para recuperarlo abra cada "
                   "proyecto, y en el menú \"Proyecto\" elija \"Versiones apartadas...\".")
                    .arg(instalador.GetApartadas().join(QStringLiteral(", "))));
    if (!m_instalada) {
        SetFallo(motivo + QStringLiteral("\n\n") + instalador.GetLoQueHay());
        // BuscaGrupos is not reached, so m_grupos stays empty and the wizard ends on the page that
        // does not ask for groups.
        return;
    }
    m_run->GetBarra()->setValue(100);
    BuscaGrupos(instalador.GetInstanciasApp(), instalador.GetNuevas());
}

// One box for two situations: when ajenas lists projects it offers to add the package to a
// solution of the same name, otherwise to replace what is there. Only a click on the accepting
// button gives true; cancelling or closing the box gives false.
bool ZCInstalarPaqueteWizard::Pregunta(const InstaladorSolucion::Existente& existente)
{
    const auto version = [](const QString& texto) { return texto.isEmpty() ? QStringLiteral("-") : texto; };
    const auto fecha = [](const QDateTime& t) {
        return t.isValid() ? QLocale().toString(t.toLocalTime(), QLocale::ShortFormat) : QStringLiteral("-");
    };
    const bool ajena = !existente.ajenas.isEmpty();
    bool masNueva = false;
    QString texto, detalle;
    if (ajena) {
        texto = tr("En el servidor hay ya una solución que se llama %1, y ninguno de sus proyectos está en este "
                   "paquete. ¿Añadirle los del paquete?")
                    .arg(existente.solucion);
        detalle = tr("Tiene:\n%1\n\nSi es de otro, quedarían las dos en una: se instalan y se desinstalan juntas, con "
                     "sus registros.")
                      .arg(existente.ajenas.join(QLatin1Char('\n')));
    } else {
        QStringList proyectos;
        for (const InstaladorSolucion::Existente::Caja& caja : existente.sustituidas) {
            // One newer project is enough: with two older and one newer on the server, masNueva
            // ends up true and Cancel becomes the default button.
            masNueva |= caja.masNuevaAlli;
            proyectos += caja.masNuevaAlli ? tr("%1: del %2, más nuevo que el del paquete, del %3")
                                                 .arg(caja.nombre, fecha(caja.fechaAlli), fecha(caja.fecha))
                                           : tr("%1: del %2; el del paquete, del %3")
                                                 .arg(caja.nombre, fecha(caja.fechaAlli), fecha(caja.fecha));
        }
        texto = tr("%1 ya está en el servidor. ¿Sustituirla por la de este paquete?").arg(existente.solucion);
        detalle =
            tr("Versión del servidor: %1\nVersión del paquete: %2\n\nSe sustituyen enteros, con lo que alguien haya "
               "cambiado en ellos:\n%3\n\nLos registros se conservan. Si esta versión les quita algo, se pregunta "
               "antes.")
                .arg(version(existente.version), version(m_version), proyectos.join(QLatin1Char('\n')));
    }
    QMessageBox pregunta(QMessageBox::Question, windowTitle(), texto, QMessageBox::Cancel, this);
    QPushButton* sigue = pregunta.addButton(ajena ? tr("&Añadir") : tr("&Sustituir"), QMessageBox::AcceptRole);
    // The solution's name is part of the text and must appear literally, not be taken for rich
    // text.
    pregunta.setTextFormat(Qt::PlainText);
    pregunta.setInformativeText(detalle);
    // Enter means Cancel where a yes would merge two solutions or put an older project over a
    // newer one. The cast holds because a message box creates its standard buttons as QPushButton.
    pregunta.setDefaultButton(ajena || masNueva ? static_cast<QPushButton*>(pregunta.button(QMessageBox::Cancel))
                                                : sigue);
    pregunta.exec();
    return pregunta.clickedButton() == sigue;
}

/// Also while no group may run the application: an earlier installation may have ended before anybody was asked.
void ZCInstalarPaqueteWizard::BuscaGrupos(const QList<ZCInstanciaApp>& apps, const QList<ZCInstanciaApp>& nuevas)
{
    // Who does not administer the server is refused, and not told.
    QList<ZUserGroup> grupos;
    LlamadaZatp llamada(LlamadaZatp::Repite, GrupoAdmin, ComAdmin::GrupoDir, m_servidor, m_enganche);
    // Without applications no request is sent. In either case m_grupos stays empty, and so nobody
    // is asked.
    if (apps.isEmpty() || llamada.Pide({}, RecibeValores(grupos)) != ErrorZatp::OK)
        return;
    // Everything new is kept, and the loop adds what was there before but no group may run. With
    // applications 1, 2 and 3, where 3 is new and a group may already run 1, m_apps becomes 3, 2.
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
    // HayInstanciasCreadas goes by m_grupos alone, so the groups are kept only if there is
    // something to permit.
    if (!m_apps.isEmpty())
        for (const ZUserGroup& grupo : qAsConst(grupos))
            m_grupos.append({grupo.id(), grupo.name()});
}

void ZCInstalarPaqueteWizard::populateListBoxGruposUsuarios()
{
    // The group's number travels with its row; accept reads it back to know which group was
    // ticked.
    for (const auto& grupo : qAsConst(m_grupos))
        m_permisos->GetGrupos()->addItem(QIcon(), grupo.second, false, grupo.first);
}

// Fetches the group afresh instead of keeping the one that BuscaGrupos read, so that changes made
// to it in the meantime are not sent back in their old state. False from either request reaches
// accept as a refusal.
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
    // Stops at the first refusal and leaves the wizard open. Groups above that row have their
    // permission by then, and the next attempt goes through them again. With an empty list, as
    // after a failed installation, this goes straight on to the base class.
    for (int fila = 0; fila < grupos->count(); ++fila)
        if (grupos->isChecked(fila) &&
            !ConErroresALaVista(this, [&] { return DaPermiso(grupos->item(fila)->data(Qt::UserRole).toUInt()); }))
            return;
    ZCInstalacionWizard::accept();
}

#include "moc_ZCInstalarPaqueteWizard.cpp"
