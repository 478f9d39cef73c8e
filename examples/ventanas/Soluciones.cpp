/*
 * Makes the windows for choosing an application, creating a solution, installing it and packing
 * it. The wizards are real ones, driven from outside: fields are filled in, and Avanza then
 * presses the next button as often as needed to reach a page. InstalacionDeMuestra replaces the
 * steps that would do the installation, so its result is decided by a flag. Data that a dialog
 * receives by address is static, and so remains after the function that built the dialog has
 * returned.
 */
#include "examples/ventanas/Ventanas.h"
#include "examples/widgets/Imagenes.h"

#include "core/protocol/ZCEngancheInfo.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCInstalacionInfo.h"
#include "core/store/ZCInstanciaApp.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "devgui/wizards/installation/ZCCambiosInstalacionDlg.h"
#include "devgui/wizards/installation/ZCEmpaquetarDlg.h"
#include "devgui/wizards/installation/ZCInstalacionPermisosFinPage.h"
#include "devgui/wizards/installation/ZCInstalacionWizard.h"
#include "devgui/wizards/installation/ZCQuienTrabajaDlg.h"
#include "devgui/wizards/instances/ZCInstanciasSelectDlg.h"
#include "devgui/wizards/instances/ZCInstanciasSelectModel.h"
#include "devgui/wizards/solution/ZCNuevaSolucionPlantillasPage.h"
#include "devgui/wizards/solution/ZCNuevaSolucionWizard.h"

#include "basegui/app/ZCSettings.h"
#include "basegui/editors/ZCListBoxCheck.h"

#include <QCoreApplication>
#include <QLineEdit>
#include <QPushButton>
#include <QTreeWidget>

namespace {

// The list is filled on the first call and kept, because the dialog's model receives its address.
// Filling it late also matters for the icons: a QPixmap needs the application object to exist.
const QList<ZCInstanciaApp>& AplicacionesDeMuestra()
{
    static QList<ZCInstanciaApp> apps;
    if (apps.isEmpty())
        for (const auto& [nombre, icono] :
             {std::pair("Tostadero La Ribera", ZCGestorRecursos::ma_zclient),
              std::pair("Reparto", ZCGestorRecursos::mi_app), std::pair("Contabilidad", ZCGestorRecursos::mi_datos)}) {
            // An empty element is appended first and then completed in place through last().
            apps.append(ZCInstanciaApp());
            apps.last().m_nombre = QString::fromUtf8(nombre);
            apps.last().m_logo.SetImage(GetGestorRecursos()->GetIcono(icono, 2).pixmap(32, 32).toImage());
        }
    return apps;
}

/// As the client shows it, with the built-in page or without.
QWidget* EleccionDeAplicacion(bool pagina)
{
    // The dialog is built under the name zClient, and the program's own name is put back
    // afterwards. Settings that rely on the application name depend on this, so the QmlInstances
    // key is both written and removed before the name changes back.
    const QString programa = QCoreApplication::applicationName();
    QCoreApplication::setApplicationName(QStringLiteral("zClient"));
    const QString clave = QStringLiteral("QmlInstances");
    if (pagina)
        ZCSettings(QStringLiteral("Login")).setValue(clave, QStringLiteral("qrc:/Resources/LoginQML/Instances.qml"));
    auto* dialogo = new ZCInstanciasSelectDlg(QStringLiteral("Selecciona la aplicación..."), nullptr);
    dialogo->GetModelo()->SetInstanciasApp(&AplicacionesDeMuestra());
    if (pagina)
        ZCSettings(QStringLiteral("Login")).remove(clave);
    QCoreApplication::setApplicationName(programa);
    // The dialog is shown here because the wait that follows is for a visible window.
    dialogo->show();
    EsperaReposo(pagina ? 1000 : 0); // a page shows its list only when it knows that there is something to choose
    return dialogo;
}

// Presses the next button paginas times. With 2, the test sees 2, 1 and 0, which gives two clicks.
// The counter is then below zero, so a second button with the same text would get none.
void Avanza(QWidget* wizard, int paginas)
{
    // The button is recognised by its translated text, so the wizard must be in the language now
    // in use. If no text matches, the wizard stays on its first page.
    for (QPushButton* boton : wizard->findChildren<QPushButton*>())
        if (boton->text() == QCoreApplication::translate("ZCBaseWizard", "&Siguiente"))
            while (paginas-- > 0)
                boton->click();
}

QWidget* NuevaSolucionEn(int pagina)
{
    auto* wizard = new ZCNuevaSolucionWizard(nullptr);
    wizard->SetServidor(QStringLiteral("zatp://localhost:5000"));
    // Only empty fields are filled, so the server and any default stay. This comes before Avanza
    // because click() does nothing on a disabled button, and a page may keep its button disabled
    // until it is complete.
    for (QLineEdit* campo : wizard->findChildren<QLineEdit*>())
        if (campo->text().isEmpty())
            campo->setText(QStringLiteral("Tostadero"));
    // The page is found by its class and the tree inside it. Both must exist, and index 3 needs at
    // least four templates at the top level.
    auto* plantillas = wizard->findChild<ZCNuevaSolucionPlantillasPage*>()->findChild<QTreeWidget*>();
    plantillas->setCurrentItem(plantillas->topLevelItem(3));
    Avanza(wizard, pagina);
    return wizard;
}

/// The installation has an end, which its picture shows at once.
class InstalacionDeMuestra : public ZCInstalacionWizard
{
public:
    // The base class receives the address of info, not a copy, so the caller must keep that object
    // alive as long as the wizard.
    InstalacionDeMuestra(const ZCInstalacionInfo& info, bool fallo)
        : ZCInstalacionWizard(QString(), QString(), &info, nullptr), m_fallo(fallo)
    {
    }
    // Nothing is installed. Without a failure the method returns at once; with one it only hands
    // the message to SetFallo.
    void RunInstalacion() override
    {
        if (m_fallo)
            SetFallo(QStringLiteral("No se ha podido llevar La Ribera al servidor.\n\nSe ha perdido la conexión con el "
                                    "servidor. Vuelva a intentarlo.\n\nEn el servidor no ha cambiado nada."));
    }
    // Agrees with RunInstalacion: instances count as created exactly when no failure was asked
    // for.
    bool HayInstanciasCreadas() const override { return !m_fallo; }
    void populateListBoxGruposUsuarios() override
    {
        // Three fixed groups stand in the list, so no server has to be asked for them.
        for (const char* grupo : {"Almacén", "Dirección", "Ventas"})
            m_permisos->GetGrupos()->addItem(QIcon(), QString::fromUtf8(grupo), false, 0);
    }

private:
    const bool m_fallo;
};

QWidget* InstalacionEn(int pagina, bool fallo)
{
    // All the installation windows share this object. Each call writes the same values, so opening
    // one does not alter another.
    static ZCInstalacionInfo info;
    info.m_nombre = QStringLiteral("La Ribera");
    info.m_logo = GetGestorRecursos()->GetPathResource(ZCGestorRecursos::ma_zclient, 2);
    auto* wizard = new InstalacionDeMuestra(info, fallo);
    // The pages for permissions and for failure are both reached with two clicks; only the flag
    // fallo tells them apart.
    Avanza(wizard, pagina);
    return wizard;
}

} // namespace

/// Where a solution begins, how it travels, and who chooses it.
void VentanasSoluciones(ListaVentanas& ventanas)
{
    const auto anade = [&](const char* fichero, const char* titulo, const std::function<QWidget*()>& crea) {
        ventanas += {fichero, QString::fromUtf8(titulo), crea};
    };
    anade("aplicaciones_lista", "Elegir una aplicación", [] { return EleccionDeAplicacion(false); });
    anade("aplicaciones_pagina", "Elegir una aplicación: página", [] { return EleccionDeAplicacion(true); });
    const char* const paginas[] = {"nombre", "plantillas", "proyectos", "idiomas", "fin"};
    // The index is both the place in paginas and the number of clicks, while the file name counts
    // from one: 0 gives solucion_nueva_1_nombre with no click, and 4 gives solucion_nueva_5_fin.
    for (int i = 0; i < 5; ++i)
        ventanas +=
            {QStringLiteral("solucion_nueva_%1_%2").arg(i + 1).arg(QLatin1String(paginas[i])),
             QStringLiteral("Nueva solución: %1").arg(QLatin1String(paginas[i])), [i] { return NuevaSolucionEn(i); }};
    anade("instalar_1_inicio", "Instalar: inicio", [] { return InstalacionEn(0, false); });
    anade("instalar_2_directorio", "Instalar: directorio", [] { return InstalacionEn(1, false); });
    anade("instalar_3_permisos", "Instalar: permisos", [] { return InstalacionEn(2, false); });
    anade("instalar_4_fallo", "Instalar: fallo", [] { return InstalacionEn(2, true); });
    anade("instalar_5_espera", "Instalar: hay que esperar", [] {
        QList<ZCEngancheInfo> quienes;
        const QDateTime desde(QDate(2026, 3, 2), QTime(9, 12));
        const char* const textos[][2] = {{"eva", "Tostadero La Ribera"}, {"luis", "Reparto"}, {"admin", "Reparto"}};
        for (int i = 0; i < 3; ++i) {
            quienes.append(ZCEngancheInfo());
            quienes[i].m_sTexto = QString::fromUtf8(textos[i][0]);
            quienes[i].m_sTexto2 = QString::fromUtf8(textos[i][1]);
            // 1300 seconds are 21 minutes and 40 seconds, so the times are 9:12:00, 9:33:40 and
            // 9:55:20.
            quienes[i].m_dtFecha1 = desde.addSecs(i * 1300);
        }
        // Only the last person carries the indicator; it is set after the loop, when the list is
        // complete.
        quienes.last().m_bIndicador = true;
        return new ZCQuienTrabajaDlg(QStringLiteral("ribera"), quienes, nullptr);
    });
    anade("instalar_6_cambios", "Instalar: lo que se quita", [] {
        CambiosInstalacion cambios;
        // Appends one change and fills it in. What texto holds depends on the kind of change, and
        // its parts are separated by line breaks.
        const auto cambio = [&cambios](ZCCambioInstalacion::ETipo tipo, const char* tabla, const char* campo,
                                       const char* texto, int registros) {
            cambios.append(ZCCambioInstalacion());
            cambios.last().tipo = tipo;
            cambios.last().tabla = QString::fromUtf8(tabla);
            cambios.last().campo = QString::fromUtf8(campo);
            cambios.last().texto = QString::fromUtf8(texto);
            cambios.last().registros = quint32(registros);
            // Asked last, when the other fields are already set, so that EsPropuesta can judge the
            // finished change.
            cambios.last().aceptado = cambios.last().EsPropuesta();
        };
        cambio(ZCCambioInstalacion::TablaQuitada, "Piezas", "", "", 3);
        cambio(ZCCambioInstalacion::CampoQuitado, "Furgonetas", "Próxima inspección", "", 3);
        // The first line of the text is a whole value and the second is what remains once it is
        // cut: 948 123 456 becomes 948 123.
        cambio(ZCCambioInstalacion::ValoresCortados, "Clientes", "Teléfono", "948 123 456\n948 123", 12);
        // Here two more lines follow the whole and the cut value: a name, and a list of codes
        // separated by tabs.
        cambio(ZCCambioInstalacion::ValoresCortados, "Clientes", "Tipo de cliente",
               "Cafetería\nC\nTipos de cliente\nC\tR\tH\tT\tP", 40);
        cambio(ZCCambioInstalacion::CampoRenombrado, "Furgonetas", "CONDUCTOR", "CHOFER", 3);
        const char* descuento = "Descuento\n85\n0\n5"; // typed, then computed, and typed again from now on
        cambio(ZCCambioInstalacion::CampoRenombrado, "Clientes", descuento, descuento, 40);
        return new ZCCambiosInstalacionDlg(QStringLiteral("taller"), cambios, nullptr);
    });
    anade("empaquetar", "Empaquetar", [] {
        // Static because the dialog receives its address.
        static ZCSitio sitio;
        sitio.nombre = QStringLiteral("ribera");
        sitio.version = QStringLiteral("1.0");
        return new ZCEmpaquetarDlg(&sitio, nullptr);
    });
}
