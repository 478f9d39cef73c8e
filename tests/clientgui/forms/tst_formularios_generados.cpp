#include "core/kinds/Formulario.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "devgui/wizards/form/ZCNuevoFormularioWizard.h"
#include "examples/ribera/Piezas.h"
#include "tests/clientgui/forms/BancoFormularios.h"
#include "tests/core/values/Semillas.h"

#include <QLabel>
#include <QPushButton>
#include <QScopeGuard>

using Generador = ZCNuevoFormularioWizard;

/// Every way in which the wizard lays out a form, over a table with a field of each type, as people get to see it: all
/// can be read and reached, and Tab goes through the fields in their order. With FOTOS they can be looked at.
class tst_formularios_generados : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void canBeUsedAsTheyCome_data();
    void canBeUsedAsTheyCome();
    void theirDialogShowsThemWhole();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    void CreaTablaEntera();
    QList<Generador::tagInfoBloque> Reparte(int bloques, int distribucion, int estirado) const;
    /// What is wrong with the form as it is shown; empty when nothing is.
    QString Defecto() const;
    QString DefectoDeTabulador() const;

    ZCMapCaja* m_caja = nullptr;
    ZCMapObjeto* m_tabla = nullptr;
};

void tst_formularios_generados::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
    CreaTablaEntera();
}

/// Only this client knows it: its records live in memory.
void tst_formularios_generados::CreaTablaEntera()
{
    ZCMapCaja* datos = GetEstibador()->GetCaja("ribera.zcd");
    datos->SetBloqueada(true);
    Tabla tabla(datos, "TODO", "Todo", "Ficha con todo");
    tabla.Codigo("Código", gclNo, 5);
    tabla.Texto("NAME", "Nombre", 30);
    tabla.Numero("PRECIO", "Precio de venta", 8, 2);
    tabla.Simple("FECHA", "Fecha de alta", tcFecha);
    tabla.Simple("HORA", "Hora", tcHora);
    tabla.Simple("TIEMPO", "Fecha y hora", tcTiempo);
    tabla.Simple("AVISAR", "Llamar antes de ir", tcBooleano);
    tabla.Enlace("CLIENTE", "Cliente", "CLIENTES");
    tabla.Estatico("ESTADO", "Estado de la factura", "ESTADOS_FACTURA");
    tabla.Calculado("DOBLE", "El doble", tcFormulaNumerica, "#PRECIO*2", 2);
    tabla.Calculado("TEXTO", "En texto", tcFormulaAlfabetica, "#NAME");
    tabla.Contenido("FOTO", "Foto", coDibujo);
    tabla.Contenido("NOTAS", "Notas", coTexto);
    tabla.Contenido("DESCRIPCION", "Descripción", coTextoEnriquecido);
    tabla.Contenido("FORMULA", "Fórmula", coFormula);
    m_tabla = tabla.Objeto();
    SetResidenciaTabla(m_tabla, rtMemoria);
}

/// All fields of the table, and two behind links, over the blocks.
QList<Generador::tagInfoBloque> tst_formularios_generados::Reparte(int bloques, int distribucion, int estirado) const
{
    QList<Generador::tagInfoBloqueCampoControl> campos;
    for (int i = 0; i < NumeroCampos(m_tabla); ++i) {
        const ZCMapObjeto* campo = GetCampo(m_tabla, i);
        const QByteArray id = '#' + campo->GetIdentificador().GetID();
        campos.append({campo, id, Generador::GetDefaultPlantillaCampo(campo, id)});
    }
    const ZCMapObjeto* pago = Busca(m_caja, moTabla, "CLIENTES")->GetObjeto(moCampo, QLatin1String("FORMA_PAGO"));
    campos.insert(9, {pago, "#CLIENTE.FORMA_PAGO", 21});
    const ZCMapObjeto* estados = Busca(m_caja, moTablaEstatica, "ESTADOS_FACTURA");
    campos.insert(10, {estados, "#ESTADO.ICON", 25});
    QList<Generador::tagInfoBloque> lista;
    const int cada = (campos.size() + bloques - 1) / bloques;
    for (int b = 0; b < bloques; ++b)
        lista.append({distribucion, b + 1 == estirado, campos.mid(b * cada, cada)});
    return lista;
}

void tst_formularios_generados::canBeUsedAsTheyCome_data()
{
    QTest::addColumn<int>("plantilla");
    QTest::addColumn<int>("distribucion");
    QTest::addColumn<int>("botones");
    QTest::addColumn<bool>("layouts");
    for (int plantilla = 1; plantilla < Generador::GetNumPlantillasBloques(); ++plantilla)
        for (int distribucion = 0; distribucion < 3; ++distribucion)
            for (int botones = 0; botones < 4; ++botones)
                for (bool layouts : {false, true}) {
                    if ((distribucion + botones + plantilla) % 4 && !EsPruebaLarga())
                        continue;
                    QTest::addRow("%d_%d_%d%s", plantilla, distribucion, botones, layouts ? "_layouts" : "")
                        << plantilla << distribucion << botones << layouts;
                }
}

void tst_formularios_generados::canBeUsedAsTheyCome()
{
    QFETCH(int, plantilla);
    QFETCH(int, distribucion);
    QFETCH(int, botones);
    QFETCH(bool, layouts);
    const ZCMapObjeto* formulario = Generador::mapwizard_CreateFormulario(
        ZCIdentificadorPrimario("GENERADO"), m_caja, Textos("Ficha con todo"), m_tabla->GetFullID(), plantilla, layouts,
        botones,
        Reparte(Generador::GetNumBloquesPlantillaBloques(plantilla), distribucion,
                Generador::GetNumBloqueEstirar(plantilla)),
        ahIzquierda, avArriba, {{cmdAceptar, "Aceptar"}, {cmdCancelar, "Cancelar"}});
    m_mensajes.clear();
    const auto dialogo = Abre(formulario->GetIdentificador().GetID().constData(), "TODO", 0);
    QVERIFY(dialogo);
    QTest::qWait(1);
    const QString nombre = QString::fromLatin1(QTest::currentDataTag());
    Foto(dialogo.get(), nombre);
    QString defecto = Defecto();
    if (defecto.isEmpty())
        defecto = DefectoDeTabulador();
    if (defecto.isEmpty() && layouts) {
        dialogo->resize(dialogo->size() * 3 / 2);
        QTest::qWait(1);
        Foto(dialogo.get(), nombre + "_grande");
        defecto = Defecto();
        if (!defecto.isEmpty())
            defecto += " at one and a half times the size";
    }
    QVERIFY2(defecto.isEmpty(), qPrintable(defecto));
    QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join('\n')));
}

/// Somebody reads large letters, and the question for a name still shows its buttons.
void tst_formularios_generados::theirDialogShowsThemWhole()
{
    const QFont suya = QApplication::font();
    const auto vuelve = qScopeGuard([suya] { QApplication::setFont(suya); });
    QFont grande = suya;
    grande.setPointSizeF(suya.pointSizeF() * 1.5);
    QApplication::setFont(grande);
    const ZCMapObjeto* nombre = m_tabla->GetObjeto(moCampo, QLatin1String("NAME"));
    const Generador::tagInfoBloqueCampoControl campo{nombre, "#NAME",
                                                     Generador::GetDefaultPlantillaCampo(nombre, "#NAME")};
    Generador::mapwizard_CreateFormulario(ZCIdentificadorPrimario("PREGUNTA"), m_caja, Textos("Buscar por nombre"),
                                          m_tabla->GetFullID(), 1, true, 0, {{0, false, {campo}}}, ahIzquierda,
                                          avArriba, {{cmdAceptar, "Aceptar"}, {cmdCancelar, "Cancelar"}});
    const auto dialogo = Abre("PREGUNTA", "TODO", 0);
    QVERIFY(dialogo);
    QVERIFY2(dialogo->rect().contains(m_formulario->rect()),
             qPrintable(QStringLiteral("%1 of %2").arg(dialogo->height()).arg(m_formulario->height())));
}

QString tst_formularios_generados::Defecto() const
{
    const QRect dentro = m_formulario->rect();
    QList<QPair<QString, QRect>> vistos;
    for (const ControlDeFormulario& control : m_formulario->GetControles()) {
        const QWidget* widget = control.widget;
        if (!widget || GetTipoControl(control.objeto) == ctLayout)
            continue;
        const QString id = control.objeto->GetIdentificador().GetTexto();
        const QRect lugar(widget->mapTo(m_formulario, QPoint()), widget->size());
        if (!widget->isVisible())
            return id + " cannot be seen";
        if (!dentro.contains(lugar))
            return id + " lies outside";
        QSize hace(24, 18);
        if (const auto* boton = qobject_cast<const QPushButton*>(widget)) // its margins may be narrow
            hace = boton->fontMetrics().size(Qt::TextShowMnemonic, boton->text()) + QSize(8, 4);
        else if (qobject_cast<const QLabel*>(widget) || qobject_cast<const QAbstractButton*>(widget))
            hace = widget->sizeHint();
        if (lugar.width() < hace.width() || lugar.height() < hace.height())
            return QStringLiteral("%1 is cut: %2x%3 of %4x%5")
                .arg(id)
                .arg(lugar.width())
                .arg(lugar.height())
                .arg(hace.width())
                .arg(hace.height());
        for (const auto& otro : qAsConst(vistos))
            if (otro.second.intersects(lugar))
                return id + " overlaps " + otro.first;
        vistos.append({id, lugar});
    }
    return vistos.isEmpty() ? QStringLiteral("nothing is shown") : QString();
}

/// From the first field to the last one.
QString tst_formularios_generados::DefectoDeTabulador() const
{
    int anterior = -1;
    QSet<const QWidget*> pasados;
    for (size_t i = 0; i < m_formulario->GetControles().size(); ++i) {
        QWidget* foco = qApp->focusWidget();
        int numero = -1;
        for (QWidget* w = foco; w && numero < 0 && w != m_formulario; w = w->parentWidget())
            numero = m_formulario->GetControlNumber(w);
        if (numero < 0 || pasados.contains(foco))
            break;
        pasados.insert(foco);
        if (numero < anterior)
            return QStringLiteral("Tab goes back to ") +
                   m_formulario->GetControles().at(numero).objeto->GetIdentificador().GetTexto();
        anterior = numero;
        QTest::keyClick(foco, Qt::Key_Tab);
    }
    return pasados.size() < 5 ? QStringLiteral("Tab reaches %1 controls").arg(pasados.size()) : QString();
}

// The screen without a display has letters of another size than fonts that no widget has: real ones have not.
[[maybe_unused]] static const bool puntosPorPulgada = qputenv("QT_FONT_DPI", "96");

QTEST_MAIN(tst_formularios_generados)
#include "tst_formularios_generados.moc"
