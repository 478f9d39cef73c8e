/*
 * Builds forms with the wizard's own generator over an in-memory table and checks them as open
 * dialogs. The table is made once in initTestCase and shared; each test then creates a form, opens
 * it through the base class and looks at it as m_formulario. One test measures geometry and Tab
 * order over many layouts, one opens a small form in a large font, and one types into the controls
 * and compares the stored record before and after. The checking helpers return a text for what is
 * wrong, and an empty one when nothing is.
 */
#include "clientgui/session/records/TextoVisible.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "devgui/image/ZImageEdit.h"
#include "devgui/pickers/ZCCamposTreeModel.h"
#include "devgui/wizards/form/ZCCamposControlesModel.h"
#include "devgui/wizards/form/ZCNuevoFormularioWizard.h"
#include "examples/ribera/Piezas.h"
#include "tests/clientgui/forms/BancoFormularios.h"
#include "tests/core/values/Semillas.h"

#include <QComboBox>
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
    void whatCanBeWrittenIsTheirs_data();
    void whatCanBeWrittenIsTheirs();

    // Qt Test does not run this as a test although it is a private slot, because it takes
    // arguments. What it collects must be empty at the end of the two data-driven tests.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    void CreaTablaEntera();
    // Here estirado counts blocks from 1, so a number that matches no block leaves them all
    // unstretched.
    QList<Generador::tagInfoBloque> Reparte(int bloques, int distribucion, int estirado) const;
    /// What is wrong with the form as it is shown; empty when nothing is.
    QString Defecto() const;
    // Presses real Tab keys, so the focus is somewhere else afterwards; it starts from wherever
    // the focus is when called.
    QString DefectoDeTabulador() const;
    /// All that the wizard's tree of fields offers, with those of linked records.
    QList<Generador::tagInfoBloqueCampoControl> Ofrecidos() const;
    QMap<QString, QString> LoGuardado() const;
    // The path starts with '#', as in "#CLIENTE.NAME". It is computed on the record of the open
    // form, so a dialog has to be open.
    QString Calcula(QString camino, bool nombre) const;
    static QString Mostrado(const ControlDeFormulario&);
    static void Cambia(const ControlDeFormulario&, const QString& suyo);

    // Receives the generated forms, while the table they show belongs to "ribera.zcd".
    ZCMapCaja* m_caja = nullptr;
    ZCMapObjeto* m_tabla = nullptr;
};

void tst_formularios_generados::initTestCase()
{
    // An empty reason means that all has started. A failure here makes Qt Test skip the test
    // functions, which could not do without the table.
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
    // In the text of a label or button Qt takes a single '&' for a shortcut mark, so this name
    // shows whether the wizard copes with one.
    tabla.Simple("IVA", "Precio & IVA", tcBooleano);
    // The identifier is written with the Latin-1 byte of Ñ. The escape ends before the O because
    // that is no hexadecimal digit; a letter from A to F there would be swallowed by it.
    tabla.Numero("A\xD1O", "Año", 4);
    tabla.Enlace("CLIENTE", "Cliente", "CLIENTES");
    // Set up by hand as the other kind of link: it also leads to CLIENTES, but through the index
    // NIF. That is why DEUDOR.NIF is among what can be written at the end of
    // whatCanBeWrittenIsTheirs.
    ZCMapObjeto* deudor = Nuevo(tabla.Objeto(), moCampo, "DEUDOR", "Deudor");
    SetTipoCampoPuntero(deudor, cpIndirectoReal);
    SetIDTablaEnlazada(deudor, Ref(datos, moTabla, "CLIENTES"));
    SetIDIndicePunteroIndirectoCampo(deudor, Id("NIF"));
    tabla.Estatico("ESTADO", "Estado de la factura", "ESTADOS_FACTURA");
    // Follows PRECIO: when that goes from 1 to 7, this goes from 2 to 14. LoGuardado leaves such
    // fields out, or each change of the price would look like a change of two fields.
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
        // The path goes along with the field because the same field can be reached by several
        // paths, and the template of controls is the one the wizard would propose for it.
        campos.append({campo, id, Generador::GetDefaultPlantillaCampo(campo, id)});
    }
    const ZCMapObjeto* pago = Busca(m_caja, moTabla, "CLIENTES")->GetObjeto(moCampo, QLatin1String("FORMA_PAGO"));
    // With the fields in the order in which CreaTablaEntera declares them, index 9 is CLIENTE, so
    // this goes right before it and the next one follows at 10. Another field declared earlier in
    // the table would shift both places.
    campos.insert(9, {pago, "#CLIENTE.FORMA_PAGO", 21});
    const ZCMapObjeto* estados = Busca(m_caja, moTablaEstatica, "ESTADOS_FACTURA");
    // What goes with the path here is the static table itself and not a field, so code that takes
    // these entries must not suppose that each object is a moCampo.
    campos.insert(10, {estados, "#ESTADO.ICON", 25});
    QList<Generador::tagInfoBloque> lista;
    // Rounds up, so that no field is left over. The 18 fields declared and the 2 inserted make 20:
    // over 3 blocks that is (20 + 2) / 3 = 7, and the blocks get 7, 7 and 6. When the fields run
    // out early, mid() gives the last blocks an empty list.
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
    // Templates are counted from 1 here, and the number of templates is itself left out.
    for (int plantilla = 1; plantilla < Generador::GetNumPlantillasBloques(); ++plantilla)
        for (int distribucion = 0; distribucion < 3; ++distribucion)
            for (int botones = 0; botones < 4; ++botones)
                for (bool layouts : {false, true}) {
                    // The short run keeps one value of botones for each template and distribution:
                    // with template 1 those are 0 and 3, 1 and 2, 2 and 1. That makes 6 rows of 24
                    // for a template, since both values of layouts stay, and every distribution is
                    // still seen.
                    if ((distribucion + botones + plantilla) % 4 && !EsPruebaLarga())
                        continue;
                    // The name of the row is also the name of its picture, so it has to be
                    // different for each combination.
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
    // Cleared once the form is built and before it opens, so that only what is said from the
    // opening on counts against this row.
    m_mensajes.clear();
    const auto dialogo = Abre(formulario->GetIdentificador().GetID().constData(), "TODO", 0);
    QVERIFY(dialogo);
    // Lets the event loop run, so that pending layout and focus events are done before anything is
    // measured.
    QTest::qWait(1);
    const QString nombre = QString::fromLatin1(QTest::currentDataTag());
    Foto(dialogo.get(), nombre);
    // Geometry goes first, because the Tab check presses keys in the form. Later checks run only
    // while no defect is known, so the first one found is the one reported.
    QString defecto = Defecto();
    if (defecto.isEmpty())
        defecto = DefectoDeTabulador();
    // Only forms with layouts are expected to follow the size of their dialog. One of 640x480
    // becomes 960x720 and has to pass the same geometry check again.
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
    // Runs on every way out, also when a QVERIFY returns early, so that later tests do not inherit
    // the large letters. It is declared before the dialog and therefore acts after the dialog is
    // gone.
    const auto vuelve = qScopeGuard([suya] { QApplication::setFont(suya); });
    QFont grande = suya;
    grande.setPointSizeF(suya.pointSizeF() * 1.5);
    // Has to come before the form is created and opened, so that both happen with the large font:
    // 10 points become 15.
    QApplication::setFont(grande);
    const ZCMapObjeto* nombre = m_tabla->GetObjeto(moCampo, QLatin1String("NAME"));
    const Generador::tagInfoBloqueCampoControl campo{nombre, "#NAME",
                                                     Generador::GetDefaultPlantillaCampo(nombre, "#NAME")};
    Generador::mapwizard_CreateFormulario(ZCIdentificadorPrimario("PREGUNTA"), m_caja, Textos("Buscar por nombre"),
                                          m_tabla->GetFullID(), 1, true, 0, {{0, false, {campo}}}, ahIzquierda,
                                          avArriba, {{cmdAceptar, "Aceptar"}, {cmdCancelar, "Cancelar"}});
    const auto dialogo = Abre("PREGUNTA", "TODO", 0);
    QVERIFY(dialogo);
    // Both rectangles start at 0,0 in their own widget, so this compares sizes and not places. A
    // dialog 180 high around a form 200 high fails with "180 of 200".
    QVERIFY2(dialogo->rect().contains(m_formulario->rect()),
             qPrintable(QStringLiteral("%1 of %2").arg(dialogo->height()).arg(m_formulario->height())));
}

// Feeds the tree that people choose from into the model of chosen fields, and reads back from that
// the template it gives to each.
QList<Generador::tagInfoBloqueCampoControl> tst_formularios_generados::Ofrecidos() const
{
    ZCCamposTreeSelectorModel arbol(nullptr);
    ZCCamposControlesModel elegidos(nullptr);
    elegidos.SetMapTabla(m_tabla);
    // A std::function, because a lambda held by auto could not call itself by name. Each node is
    // added before its children, so a link comes right before the fields behind it.
    const std::function<void(const QModelIndex&, int)> anade = [&](const QModelIndex& padre, int nivel) {
        for (int fila = 0; fila < arbol.rowCount(padre); ++fila) {
            const QModelIndex campo = arbol.index(fila, 0, padre);
            elegidos.AddCampo(arbol.getMapObjeto(campo), arbol.getIdCampo(campo, true));
            // The top rows are level 1 and rows of level 3 are not opened any further. Without a
            // limit, tables that link to each other could keep the walk going down.
            if (nivel < 3)
                anade(campo, nivel + 1);
        }
    };
    anade(arbol.setMapTabla(m_tabla, true, false, 0, 0, 0, 0), 1);
    QList<Generador::tagInfoBloqueCampoControl> campos;
    for (int i = 0; i < elegidos.GetNumCampos(); ++i)
        campos.append({elegidos.GetMapCampo(elegidos.GetIndexCampo(i)), elegidos.GetIdCampo(i),
                       elegidos.GetPlantillaControles(i)});
    return campos;
}

/// What people are to read: of a list to choose from the name, of a link alone the code.
QString tst_formularios_generados::Calcula(QString camino, bool nombre) const
{
    // Only a path that is a field of the table itself is found here. "#CLIENTE" is a link and
    // becomes "#CLIENTE.NAME" or "#CLIENTE.ID"; "#CLIENTE.NAME" is not found as a field and stays
    // as it is.
    const ZCMapObjeto* campo = m_tabla->GetObjeto(moCampo, ZCIdentificadorPrimario(camino.mid(1)));
    if (campo && GetTipoCampoPuntero(campo) != cpNinguno)
        camino += nombre ? ".NAME" : ".ID";
    return TextoVisible(m_formulario->GetFicha()->GetCalculador()->Calcular(ZCFormula(camino)));
}

QString tst_formularios_generados::Mostrado(const ControlDeFormulario& c)
{
    // A checked button reads as "1" and an unchecked one as "0", to be compared with the value of
    // a yes-or-no field.
    if (const auto* marca = qobject_cast<QAbstractButton*>(c.widget))
        return QString::number(marca->isChecked());
    // The first property that the editor has decides, even if its text is empty. Multi-line
    // editors have plainText, combo boxes currentText and line edits text.
    for (const char* texto : {"plainText", "currentText", "text"})
        if (c.editor->property(texto).isValid())
            return c.editor->property(texto).toString();
    return {};
}

/// With the keyboard. Of a linked record it is told what to type.
void tst_formularios_generados::Cambia(const ControlDeFormulario& c, const QString& suyo)
{
    c.editor->setFocus();
    if (const auto* lista = qobject_cast<QComboBox*>(c.editor)) {
        // From the first entry it goes down and from any other up, so in a list of two or more
        // there is a neighbour to go to.
        QTest::keyClick(c.editor, lista->currentIndex() ? Qt::Key_Up : Qt::Key_Down, Qt::ControlModifier);
        return;
    }
    if (qobject_cast<QAbstractButton*>(c.editor)) {
        QTest::keyClick(c.editor, Qt::Key_Space);
        return;
    }
    const EMITipoControl tipo = GetTipoControl(c.objeto);
    // Selects the old text, so that what is typed replaces it instead of being added to it.
    QTest::keyClick(c.editor, Qt::Key_A, Qt::ControlModifier);
    // The fixed texts differ from what whatCanBeWrittenIsTheirs stores first (1, the 5th of March
    // 2026 and 18:30); with equal ones the field would seem impossible to change.
    const QString escrito = !suyo.isEmpty()              ? suyo
                            : tipo == ctEdicionFecha     ? "06/03/2026"
                            : tipo == ctEdicionHora      ? "19:45"
                            : tipo == ctEdicionFechaHora ? "06/03/2026 19:45"
                                                         : "7";
    for (const QChar letra : escrito)
        QTest::sendKeyEvent(QTest::Click, c.editor, Qt::Key(letra.toUpper().unicode()), letra, {});
    // Leaving the editor ends the edit, so that what a control does on losing the focus has
    // happened before the record is read.
    QTest::keyClick(c.editor, Qt::Key_Tab);
}

/// What is computed follows by itself.
QMap<QString, QString> tst_formularios_generados::LoGuardado() const
{
    QMap<QString, QString> valores;
    ZCFicha* ficha = m_formulario->GetFicha();
    const ZCDisenoTabla& diseno = ficha->GetRegistro()->GetDiseno();
    for (int i = 0; i < diseno.NumeroCampos(); ++i)
        if (!diseno.GetCampo(i).EsFormula()) {
            // The keys have no '#', so that they match the field names cut out of the paths of the
            // controls.
            const QString id = diseno.GetCampo(i).id.GetTexto();
            valores.insert(id, ficha->GetCalculador()->Calcular(ZCFormula('#' + id)).GetTexto());
        }
    return valores;
}

void tst_formularios_generados::whatCanBeWrittenIsTheirs_data()
{
    // The templates to force on links to records and on static tables; other fields keep the one
    // that the wizard proposes.
    QTest::addColumn<int>("enlace");
    QTest::addColumn<int>("estatica");
    QTest::newRow("as the wizard proposes") << int(Generador::peNombre) << int(Generador::peCodigo);
    QTest::newRow("code and name") << int(Generador::peCodigoYNombre) << int(Generador::peNombreEstatica);
    QTest::newRow("lists") << int(Generador::peCodigo) << int(Generador::peIconoEstatica);
}

/// On a record with a value in each field: all is shown, and whatever can be typed or chosen changes the field that is
/// named there, and no other. Of a linked record that is what tells it from others.
void tst_formularios_generados::whatCanBeWrittenIsTheirs()
{
    QFETCH(int, enlace);
    QFETCH(int, estatica);
    QList<Generador::tagInfoBloqueCampoControl> campos = Ofrecidos();
    // The table declares 18 fields, so a number like this is reached only if the walk also went
    // behind the links.
    QVERIFY(campos.size() > 60);
    for (auto& campo : campos) {
        // An entry can be a static table instead of a field, and the kind of link is asked of
        // fields only.
        const EMITipoCampoPuntero tipo =
            campo.pMapCampo->GetTipo() == moCampo ? GetTipoCampoPuntero(campo.pMapCampo) : cpNinguno;
        if (tipo == cpEstatica)
            campo.nPlantillaControles = estatica;
        else if (tipo == cpMaestro || tipo == cpIndirectoReal)
            campo.nPlantillaControles = enlace;
    }
    const ZCMapObjeto* formulario = Generador::mapwizard_CreateFormulario(
        ZCIdentificadorPrimario("ENTERO"), m_caja, Textos("Todo"), m_tabla->GetFullID(), 1, false, -1,
        {{1, false, campos}}, ahIzquierda, avArriba, {});

    // Two clients, so that there is another one to choose: the record starts with the first in
    // both links.
    auto uno = m_cliente->NuevaFicha("CLIENTES"), otro = m_cliente->NuevaFicha("CLIENTES");
    QVERIFY(uno->Leer(1) && otro->Leer(2));
    auto ficha = m_cliente->NuevaFicha("TODO");
    const ZCDisenoTabla& diseno = ficha->GetRegistro()->GetDiseno();
    const auto posicion = [&](const char* campo) { return diseno.PosicionCampo(Id(campo)); };
    for (const char* campo : {"ID", "PRECIO", "A\xD1O", "AVISAR", "IVA"})
        ficha->SetCampo(posicion(campo), 1);
    for (const char* campo : {"NAME", "NOTAS", "DESCRIPCION", "FORMULA"})
        ficha->SetCampo(posicion(campo), QStringLiteral("1"));
    for (const char* campo : {"FECHA", "HORA", "TIEMPO"})
        ficha->SetCampo(posicion(campo), QDateTime({2026, 3, 5}, {18, 30}));
    QImage foto(8, 8, QImage::Format_RGB32);
    foto.fill(Qt::red);
    ficha->SetCampo(posicion("FOTO"), foto);
    ficha->SetCampo(posicion("ESTADO"), QStringLiteral("E"));
    for (const char* campo : {"CLIENTE", "DEUDOR"})
        ficha->SetMaestro(posicion(campo), uno.get());
    // The record is handed over here; from now on it is reached through m_formulario->GetFicha().
    const auto dialogo = Abre(formulario->GetIdentificador().GetID().constData(), std::move(ficha));
    QVERIFY(dialogo);
    Foto(dialogo.get(), QString::fromLatin1(QTest::currentDataTag()));

    QStringList defectos;
    QSet<QString> abiertos;
    for (const ControlDeFormulario& c : m_formulario->GetControles()) {
        const QString camino = GetFormulaContenidoControl(c.objeto).GetTextoCompacto();
        // The names of fields next to the controls hold no value to compare.
        if (GetTipoControl(c.objeto) == ctNombreDeCampo || !c.tipo)
            continue;
        if (const auto* dibujo = qobject_cast<ZImageEdit*>(c.widget)) {
            // Only FOTO was given a picture for certain; another picture may be empty without this
            // being a defect.
            QVERIFY(!dibujo->m_imagen.isNull() || camino != "#FOTO");
            continue;
        }
        QString esperado = Calcula(camino, qobject_cast<QComboBox*>(c.widget));
        QString mostrado = Mostrado(c);
        if (GetTipoControl(c.objeto) == ctEdicionNumerica || GetTipoControl(c.objeto) == ctBotonDeCheck) {
            // The control shows numbers as the locale writes them and the calculator as C does:
            // "1,00" and "1.00" both become "1".
            mostrado = QString::number(QLocale().toDouble(mostrado));
            esperado = QString::number(esperado.toDouble());
        }
        if (mostrado != esperado)
            defectos << camino + " shows " + mostrado + " for " + esperado;
        // An editor without a readOnly property gives an invalid value, which reads as false, so
        // it counts as one that can be written.
        if (!c.editor->isEnabled() || c.editor->property("readOnly").toBool())
            continue;
        abiertos.insert(camino);

        // "#CLIENTE.NAME" gives CLIENTE, the field of this table that has to change, whatever part
        // of the linked record is typed.
        const QString campo = camino.mid(1).section('.', 0, 0);
        ZCFicha* antes = m_formulario->GetFicha()->TicarMaestro(ZCIdentificadorPrimario(campo));
        // Picks the client that is not linked at the moment. Several controls can share a link: if
        // "#CLIENTE.ID" has moved it to the second client, "#CLIENTE.NAME" has to move it back to
        // the first.
        ZCClientFicha& elegida = antes && antes->GetRegistro()->GetDir() == uno->GetDir() ? *otro : *uno;
        QMap<QString, QString> valores = LoGuardado();
        // The part typed is the last one of the path, NAME in "#CLIENTE.NAME"; for a bare link it
        // is the ID.
        const ZCIdentificadorPrimario suyo(camino.contains('.') ? camino.section('.', -1) : QStringLiteral("ID"));
        Cambia(c, antes ? TextoVisible(elegida, elegida.GetRegistro()->GetDiseno().PosicionCampo(suyo)) : QString());
        m_formulario->ControlesToFicha();
        const QMap<QString, QString> despues = LoGuardado();
        if (despues.value(campo) == valores.value(campo))
            defectos << camino + " cannot be changed";
        // The new value of its own field is taken over into the old map, so any difference that
        // remains is in another field. With PRECIO going from 1 to 7, both maps have to say 7
        // there and agree on the rest.
        valores[campo] = despues.value(campo);
        if (despues != valores)
            defectos << camino + " changes something else";
        // Asked again, as the link now points elsewhere. Combo boxes are left out because Cambia
        // moves them to a neighbour and not to the client picked above.
        antes = m_formulario->GetFicha()->TicarMaestro(ZCIdentificadorPrimario(campo));
        if (antes && !qobject_cast<QComboBox*>(c.widget) && antes->GetRegistro()->GetDir() != elegida.GetDir())
            defectos << camino + " chooses somebody else";
    }
    QVERIFY2(defectos.isEmpty(), qPrintable(defectos.join('\n')));
    QSet<QString> suyos{"#ID",      "#NAME",       "#PRECIO",       "#FECHA",     "#HORA",        "#TIEMPO",
                        "#AVISAR",  "#IVA",        "#AÑO",          "#ESTADO",    "#NOTAS",       "#DESCRIPCION",
                        "#FORMULA", "#CLIENTE.ID", "#CLIENTE.NAME", "#DEUDOR.ID", "#DEUDOR.NAME", "#DEUDOR.NIF"};
    // When the link is not shown by name alone, the link itself can be written too, besides the
    // parts of its record.
    if (enlace != Generador::peNombre)
        suyos.unite({"#CLIENTE", "#DEUDOR"});
    // Compares both ways: it fails for a field that has become read-only and also for one, such as
    // a calculated field, that has become open.
    QCOMPARE(abiertos, suyos);
    QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join('\n')));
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
        // Brought into the coordinates of the form, since a control may sit inside another widget
        // and its own position would be relative to that.
        const QRect lugar(widget->mapTo(m_formulario, QPoint()), widget->size());
        if (!widget->isVisible())
            return id + " cannot be seen";
        if (!dentro.contains(lugar))
            return id + " lies outside";
        QSize hace(24, 18);
        // Has to be asked before QAbstractButton, which a push button is as well. A text of 50x15
        // needs 58x19 here, which may be less than its size hint.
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
        // Compares with the controls already passed, so each pair is looked at once. Rectangles
        // that merely touch, such as x 0 to 9 and x 10 to 19, do not intersect.
        for (const auto& otro : qAsConst(vistos))
            if (otro.second.intersects(lugar))
                return id + " overlaps " + otro.first;
        vistos.append({id, lugar});
    }
    // A form without any visible control would otherwise pass, as nothing in it can be wrong.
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
        // The focus may be on a part inside a control, so this climbs through the parents until
        // one has a number, and stops at the form.
        for (QWidget* w = foco; w && numero < 0 && w != m_formulario; w = w->parentWidget())
            numero = m_formulario->GetControlNumber(w);
        // Ends when the focus has left the controls or is back on a widget already passed, either
        // because the round is complete or because the editor kept the Tab for itself.
        if (numero < 0 || pasados.contains(foco))
            break;
        pasados.insert(foco);
        // Equal numbers are fine, since one control can have several parts that take the focus.
        // The order 0, 1, 3, 2 is reported at 2.
        if (numero < anterior)
            return QStringLiteral("Tab goes back to ") +
                   m_formulario->GetControles().at(numero).objeto->GetIdentificador().GetTexto();
        anterior = numero;
        QTest::keyClick(foco, Qt::Key_Tab);
    }
    // Catches a round that broke off early, which would otherwise pass for one in good order.
    return pasados.size() < 5 ? QStringLiteral("Tab reaches %1 controls").arg(pasados.size()) : QString();
}

// The screen without a display has letters of another size than fonts that no widget has: real ones have not.
[[maybe_unused]] static const bool puntosPorPulgada = qputenv("QT_FONT_DPI", "96");

// The static above is set before main starts, and so before the application is made and Qt reads
// QT_FONT_DPI; inside a test it would be too late.
QTEST_MAIN(tst_formularios_generados)
#include "tst_formularios_generados.moc"
