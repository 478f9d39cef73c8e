/*
 * Checks the names a formula can use against the engine that reads them. Each test hangs a
 * CatalogosFormula on a form and a table of a sample solution, picks rows from its item models,
 * and compares the text of a row with a written expectation or with what ZCCalculador makes of it.
 * The solution is built once and shared, so tests that add a constant or a field also delete it
 * again. The last two tests leave the catalogues: one follows references through edits and undo in
 * a text editor, the other joins list models into one.
 */
#include "basegui/app/ZCApplication.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Funcion.h"
#include "core/kinds/Variable.h"
#include "core/model/ZCFormula.h"
#include "core/records/ZCRegistro.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/formula/CatalogosFormula.h"
#include "devgui/formula/EditorTexto.h"
#include "devgui/formula/ZCModelUnion.h"
#include "devgui/formula/ZCTextoFormula.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"

#include <QStringListModel>
#include <QTest>
#include <QTextEdit>

#include <memory>

using C = CatalogosFormula;

/// What formulas can name, and the texts that are made of it.
class tst_catalogos_formula : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();

    void textsOfBothLanguages_data();
    void textsOfBothLanguages();
    void theTextNamesWhatWasChosen_data();
    void theTextNamesWhatWasChosen();
    void bothLanguagesReadTheSameField();
    void theFunctionsOfTheSystem();
    void privateObjects();
    void whatIsDeletedLeavesItsCatalogue();
    void twoBoxesWithOneName();
    void severalModelsAsOne();

private:
    static QModelIndex Busca(const QAbstractItemModel* modelo, const QString& camino);
    static QList<QModelIndex> Todas(const QAbstractItemModel* modelo, const QModelIndex& padre, int niveles);

    // Created before the solution in initTestCase and, being declared first, destroyed after the
    // other members.
    std::unique_ptr<ZCApplication> aplicacion;
    Solucion sol;
    // The form from which formulas are seen; its variables are the local ones. Like tabla it
    // points into sol and is not deleted here.
    ZCMapObjeto* origen = nullptr;
    ZCMapObjeto* tabla = nullptr;
};

void tst_catalogos_formula::initTestCase()
{
    aplicacion = std::make_unique<ZCApplication>(QStringLiteral("prueba"));
    sol = CreaSolucion();
    // Script texts name a box by this alias, as in "vnt/TASA", while formula texts use the shown
    // name.
    sol.aplicacion->SetAlias(QStringLiteral("vnt"));
    tabla = sol.datos->GetObjeto(moTabla, QLatin1String("FACTURAS"));
    origen = sol.aplicacion->GetObjeto(moFormulario, QLatin1String("FACTURA"));
    // The type decides how a script reads the variable: the numeric TOTAL by varToDouble, the
    // boolean HECHO by varToInt.
    PonVariable(origen, "TOTAL", tvNumerico, 2);
    PonVariable(origen, "HECHO", tvBooleano);
    SetTipoVariable(Nuevo(sol.aplicacion, moVariable, "ACTIVO", ""), tvBooleano);
    Nuevo(sol.aplicacion, moConstante, "TASA", "0.21");
    ZCMapObjeto* funcion = Nuevo(sol.aplicacion, moFuncion, "DESCUENTO", "");
    // The expected call is "(Importe, PORC)": one parameter goes by its name, the other by its
    // identifier.
    PonVariable(funcion, "IMPORTE", tvNumerico, 2)->SetNombres(Textos("Importe"));
    PonVariable(funcion, "PORC", tvNumerico)->SetNombres(Textos(""));
    // Makes the two variables the parameters of the function, in the order in which its text lists
    // them.
    SetIdVariablesFuncion(funcion, {Id("IMPORTE"), Id("PORC")});
    // The inner call creates the library and the outer one a function inside it, which then
    // receives its own parameters.
    ZCMapObjeto* suma = Nuevo(Nuevo(sol.aplicacion, moDll, "MATES", ""), moDllFuncion, "SUMA", "");
    Nuevo(suma, moDllFuncionParam, "A", "Primero");
    Nuevo(suma, moDllFuncionParam, "B", "Segundo");
}

/// The row below which the parts of a path lead.
QModelIndex tst_catalogos_formula::Busca(const QAbstractItemModel* modelo, const QString& camino)
{
    // An invalid index stands for the root, so the first part is looked for among the top rows.
    QModelIndex lugar;
    for (const QString& parte : camino.split('/')) {
        int fila = 0;
        while (fila < modelo->rowCount(lugar) && modelo->index(fila, 0, lugar).data().toString() != parte)
            ++fila;
        // When no row shows the part, fila equals the row count and the index asked for lies
        // outside the model. privateObjects counts on an invalid result then.
        lugar = modelo->index(fila, 0, lugar);
    }
    return lugar;
}

// Lists a row before the rows below it. With niveles 1 it stays with the direct children of padre;
// the limit is needed because a link field has the fields of another table below it.
QList<QModelIndex> tst_catalogos_formula::Todas(const QAbstractItemModel* modelo, const QModelIndex& padre, int niveles)
{
    QList<QModelIndex> todas;
    for (int fila = 0; fila < modelo->rowCount(padre); ++fila) {
        const QModelIndex indice = modelo->index(fila, 0, padre);
        todas += indice;
        if (niveles > 1)
            todas += Todas(modelo, indice, niveles - 1);
    }
    return todas;
}

void tst_catalogos_formula::textsOfBothLanguages_data()
{
    QTest::addColumn<int>("catalogo");
    QTest::addColumn<QString>("fila");
    QTest::addColumn<QString>("formula");
    QTest::addColumn<QString>("script");
    // The expected formula also serves as the name of the test row. Texts are read as UTF-8
    // because of the accent in "gestión".
    const auto fila = [](C::ECatalogo catalogo, const char* camino, const char* formula, const char* script) {
        QTest::newRow(formula) << int(catalogo) << camino << QString::fromUtf8(formula) << QString::fromUtf8(script);
    };
    fila(C::Campos, "FACTURAS/FECHA", "#FECHA", "theRegister.fieldToDate(\"FECHA\")");
    // The slash walks down the tree, while the text joins the link and its field by a dot.
    fila(C::Campos, "FACTURAS/CLIENTE/NIF", "#CLIENTE.NIF", "theRegister.fieldToString(\"CLIENTE.NIF\")");
    fila(C::Campos, "FACTURAS/ESTADO/NAME", "#ESTADO.NAME", "theRegister.fieldToString(\"ESTADO.NAME\")");
    // Neither the icon of a state nor the table itself can be written in a formula, so both texts
    // are empty.
    fila(C::Campos, "FACTURAS/ESTADO/ICON", "", "");
    fila(C::Campos, "FACTURAS", "", "");
    // The row shows the box without ".app", but the formula needs that ending.
    fila(C::Constantes, "TASA@La Ribera: gestión", "~TASA@La Ribera: gestión.app", "theApp.constant(\"vnt/TASA\")");
    fila(C::VariablesGlobales, "ACTIVO@La Ribera: gestión", "$ACTIVO@La Ribera: gestión.app",
         "theApp.globalVarToInt(\"vnt/ACTIVO\")");
    fila(C::VariablesLocales, "TOTAL", "TOTAL", "theRegister.varToDouble(\"TOTAL\")");
    fila(C::VariablesLocales, "HECHO", "HECHO", "theRegister.varToInt(\"HECHO\")");
    fila(C::VariablesSistema, "sysUserName", "sysUserName", "theRegister.userName()");
    // Functions of the solution and of libraries have a formula text but none for scripts.
    fila(C::FuncionesProceso, "DESCUENTO@La Ribera: gestión", "fun:DESCUENTO@La Ribera: gestión.app(Importe, PORC)",
         "");
    fila(C::FuncionesDll, "MATES/SUMA", "dll:MATES.SUMA@La Ribera: gestión.app(Primero, Segundo)", "");
    fila(C::FuncionesDll, "MATES", "", "");
    fila(C::Operadores, "&", "&", "&");
    fila(C::OperadoresJavaScript, "--", "--", "--");
}

void tst_catalogos_formula::textsOfBothLanguages()
{
    QFETCH(int, catalogo);
    QFETCH(QString, fila);
    QFETCH(QString, formula);
    QFETCH(QString, script);
    CatalogosFormula catalogos(nullptr);
    catalogos.SetOrigen(origen, tabla, true);
    const auto cual = C::ECatalogo(catalogo);
    QVERIFY(catalogos.HayContenido(cual));
    const QModelIndex indice = Busca(catalogos.GetModelo(cual), fila);
    QVERIFY(indice.isValid());
    // The last argument is the language: 0 for formulas, 1 for JavaScript.
    QCOMPARE(catalogos.GetTexto(cual, indice, 0), formula);
    QCOMPARE(catalogos.GetTexto(cual, indice, 1), script);
}

void tst_catalogos_formula::theTextNamesWhatWasChosen_data()
{
    QTest::addColumn<int>("catalogo");
    QTest::newRow("constants") << int(C::Constantes);
    QTest::newRow("global variables") << int(C::VariablesGlobales);
    QTest::newRow("functions of the solution") << int(C::FuncionesProceso);
    QTest::newRow("functions of libraries") << int(C::FuncionesDll);
    QTest::newRow("local variables") << int(C::VariablesLocales);
    QTest::newRow("fields") << int(C::Campos);
}

/// The engine, asked what the stored text names, answers the object of the row.
void tst_catalogos_formula::theTextNamesWhatWasChosen()
{
    QFETCH(int, catalogo);
    const auto cual = C::ECatalogo(catalogo);
    CatalogosFormula catalogos(nullptr);
    catalogos.SetOrigen(origen, tabla, true);
    // Counts the rows really compared, so that a catalogue in which every row is skipped does not
    // pass.
    int vistas = 0;
    // Fields are followed four levels down, through links; functions of libraries stand on the
    // second level, below their library; the other catalogues are flat.
    for (const QModelIndex& fila : Todas(catalogos.GetModelo(cual), QModelIndex(),
                                         cual == C::Campos         ? 4
                                         : cual == C::FuncionesDll ? 2
                                                                   : 1)) {
        const QString texto = catalogos.GetTexto(cual, fila, 0);
        // Tables and libraries have no text, and the name of a state is no object of its own.
        if (texto.isEmpty() || texto.endsWith(".NAME"))
            continue;
        // The engine reads the stored form, so the shown text is converted first, as formula
        // language.
        const ZCFormula formula = ZCTextoFormula().GetGuardada(0, texto);
        ZCCalculador calculador(origen, tabla);
        QList<const ZCMapObjeto*> nombrados;
        // The engine has a separate question for fields, for local variables and for objects that
        // live directly in a box.
        if (cual == C::Campos)
            calculador.GetCamposFormula(formula, nombrados);
        else if (cual == C::VariablesLocales)
            calculador.GetVariablesLocalesFormula(formula, nombrados);
        else
            calculador.GetMainObjetosFormula(formula, nombrados);
        QVERIFY2(!nombrados.isEmpty(), qPrintable(texto));
        // A path such as #CLIENTE.NIF passes through a link; the row stands for the end of the
        // path.
        const ZCMapObjeto* nombrado = nombrados.last();
        QString descriptor;
        nombrado->GetFullDescriptor(descriptor);
        // Of a library's function the engine names the library.
        const QString visto = (cual == C::FuncionesDll ? fila.parent() : fila).data().toString();
        QVERIFY2(visto == descriptor || visto == nombrado->GetIdentificador().GetTexto(), qPrintable(texto));
        ++vistas;
    }
    QVERIFY(vistas > 0);
}

void tst_catalogos_formula::bothLanguagesReadTheSameField()
{
    ZCRegistro registro(tabla);
    // Field 0 gets "1", field 1 gets "2" and so on, so that reading a neighbouring field would
    // give another value.
    for (int campo = 0; campo < registro.GetDiseno().NumeroCampos(); ++campo)
        registro.SetCampo(campo, QString::number(campo + 1));
    ZCCalculador calculador(&registro);
    CatalogosFormula catalogos(nullptr);
    catalogos.SetOrigen(tabla, tabla, false);
    const QAbstractItemModel* campos = catalogos.GetModelo(C::Campos);
    int llenos = 0;
    // The first top row is the table, and its fields are the rows below it.
    for (int fila = 0; fila < campos->rowCount(campos->index(0, 0)); ++fila) {
        const QModelIndex indice = campos->index(fila, 0, campos->index(0, 0));
        ZCFormula script;
        script.SetFormulaJavaScript(catalogos.GetTexto(C::Campos, indice, 1));
        const QString valor = calculador.Calcular(ZCFormula(catalogos.GetTexto(C::Campos, indice, 0))).GetTexto();
        QCOMPARE(calculador.Calcular(script).GetTexto(), valor);
        // Adds one for a value that is not empty.
        llenos += !valor.isEmpty();
    }
    // Two empty results also agree, so more than five fields must have given a value.
    QVERIFY(llenos > 5);
}

void tst_catalogos_formula::theFunctionsOfTheSystem()
{
    // No origin is set, as the built-in functions do not depend on one.
    CatalogosFormula catalogos(nullptr);
    const QAbstractItemModel* carpetas = catalogos.GetModelo(C::Funciones);
    QCOMPARE(carpetas->columnCount(), 1);
    QCOMPARE(carpetas->rowCount(), 17);
    // The tree has 17 folders with 206 functions, 223 rows in all, and the flat list must have the
    // same 206. Adding a built-in function changes these numbers.
    QCOMPARE(Todas(carpetas, QModelIndex(), 2).size(), 17 + 206);
    const QAbstractItemModel* lineal = catalogos.GetModelo(C::FuncionesLineal);
    QCOMPARE(lineal->rowCount(), 206);
    for (const QModelIndex& fila : Todas(lineal, QModelIndex(), 1)) {
        const QString texto = catalogos.GetTexto(C::FuncionesLineal, fila, 0);
        // The edit role carries the number by which the engine knows the function; the engine must
        // find the same number from the text.
        QCOMPARE(ZCCalculador::AveriguaFuncion(texto.constData()), fila.data(Qt::EditRole).toInt());
        QVERIFY(fila.data(Qt::ToolTipRole).toString().startsWith(texto + '\n'));
    }
}

void tst_catalogos_formula::privateObjects()
{
    ZCMapObjeto* oculta = Nuevo(sol.aplicacion, moConstante, "OCULTA", "");
    oculta->SetEstilos(eoPrivado);
    // A private constant is listed in edit mode and left out otherwise, so the search must succeed
    // exactly when edicion is true.
    for (const bool edicion : {false, true}) {
        GetEstibador()->SetModoEdicion(edicion);
        // Built after the mode is set, so that it is filled under that mode.
        CatalogosFormula catalogos(nullptr);
        catalogos.SetOrigen(origen, nullptr, false);
        QCOMPARE(Busca(catalogos.GetModelo(C::Constantes), "OCULTA@La Ribera: gestión").isValid(), edicion);
    }
    // Mode and constant are shared with the tests that follow, so both are put back.
    GetEstibador()->SetModoEdicion(false);
    sol.aplicacion->DeleteObjeto(oculta);
}

void tst_catalogos_formula::whatIsDeletedLeavesItsCatalogue()
{
    CatalogosFormula catalogos(nullptr);
    catalogos.SetOrigen(origen, tabla, true);
    const struct
    {
        C::ECatalogo catalogo;
        ZCContenedorMapObjetos* en;
        EMITipoMapObjeto kind;
    } casos[] = {{C::Constantes, sol.aplicacion, moConstante},
                 {C::FuncionesDll, sol.aplicacion, moDll},
                 {C::VariablesLocales, origen, moVariable},
                 {C::Campos, tabla, moCampo}};
    for (const auto& caso : casos) {
        ZCMapObjeto* o = Nuevo(caso.en, caso.kind, "EFIMERO", "");
        // Setting the origin again takes the new object in. After the deletion this is not
        // repeated: the model must lose the row by itself.
        catalogos.SetOrigen(origen, tabla, true);
        const QAbstractItemModel* modelo = catalogos.GetModelo(caso.catalogo);
        const QModelIndex padre = caso.catalogo == C::Campos ? modelo->index(0, 0) : QModelIndex();
        const int filas = modelo->rowCount(padre);
        caso.en->DeleteObjeto(o);
        // The table row is asked for again, since an index taken before the deletion may no longer
        // hold.
        QCOMPARE(modelo->rowCount(caso.catalogo == C::Campos ? modelo->index(0, 0) : QModelIndex()), filas - 1);
        // Two levels reach a field below its table and a library among the top rows.
        for (const QModelIndex& fila : Todas(modelo, QModelIndex(), 2))
            QVERIFY(!fila.data().toString().startsWith("EFIMERO"));
    }
}

void tst_catalogos_formula::twoBoxesWithOneName()
{
    const QString nombre = sol.datos->GetNombre();
    // The shown name of a data box ends in ".dat", so a second one with the name is needed.
    ZCMapCaja* otra = GetEstibador()->NewCajaDatos();
    otra->SetNombre(nombre);
    // Stored texts name the box by its identifier, so they differ; the shown text is the same for
    // both boxes.
    const QString una = "~" + sol.datos->GetIdentificador() + "@NIF", dos = "~" + otra->GetIdentificador() + "@NIF";
    const QString mostrada = "~NIF@" + nombre + ".dat";
    const ZCTextoFormula texto(ZCFormula(una + "+1"));
    QTextEdit editor;
    editor.setPlainText(texto.GetMostrado());
    // Takes the text of the editor together with the references chosen in it, without which the
    // two equal names could not be told apart.
    const auto guardada = [&] {
        return texto.GetGuardada(0, GetTextoEscrito(&editor), GetReferenciasElegidas(&editor)).GetTexto();
    };
    // After setPlainText the cursor is at the start, so the new name lands before the old one.
    InsertaEnEditor(&editor, mostrada, dos);
    editor.insertPlainText("+");
    QCOMPARE(guardada(), dos + "+" + una + "+1");
    editor.moveCursor(QTextCursor::Start);
    InsertaEnEditor(&editor, mostrada, una);
    InsertaEnEditor(&editor, "*", QString());
    QCOMPARE(guardada(), una + "*" + dos + "+" + una + "+1");
    // The two steps take back "*" and then the first name; the name after them must still mean the
    // second box.
    editor.undo();
    editor.undo();
    QCOMPARE(guardada(), dos + "+" + una + "+1");

    // What an undo has taken away is no longer meant by what stays.
    while (editor.document()->isUndoAvailable())
        editor.undo();
    QCOMPARE(guardada(), una + "+1");
    editor.moveCursor(QTextCursor::End);
    // Turns the final 1 into 10. The untouched name keeps the box it had in the formula given at
    // the start.
    editor.insertPlainText("0");
    QCOMPARE(guardada(), una + "+10");

    // The same name, but the other box: chosen in place of what stood there.
    editor.selectAll();
    InsertaEnEditor(&editor, mostrada, dos);
    QCOMPARE(guardada(), dos);
}

void tst_catalogos_formula::severalModelsAsOne()
{
    QStringListModel tres({"a", "b", "c"}), ninguno, dos({"d", "e"});
    // Declared after the models it joins, so it is destroyed before them.
    ZCModelUnion todos(nullptr);
    for (QAbstractItemModel* modelo : {&tres, &ninguno, &dos})
        todos.AddModel(modelo);
    {
        // Dies at the end of the block; its row must then leave the union, which goes from 6 rows
        // back to 5.
        QStringListModel efimero({"x"});
        todos.AddModel(&efimero);
        QCOMPARE(todos.rowCount(), 6);
    }
    QCOMPARE(todos.rowCount(), 5);
    // Rows 0 to 2 come from the first model and the empty one takes none, so row 3 is the first of
    // the last model.
    QCOMPARE(todos.index(3, 0).data().toString(), QStringLiteral("d"));
    QModelIndex indice = dos.index(1);
    // The rows are 0 to 4. Asked for row 5, the union answers false and leaves the index passed in
    // as it was.
    QVERIFY(!todos.GetModelIndex(5, 0, indice));
    QCOMPARE(indice, dos.index(1));
    // The union follows a replaced list: 3 + 0 + 1 rows.
    dos.setStringList({"f"});
    QCOMPARE(todos.rowCount(), 4);
}

// The class with Q_OBJECT is declared in a source file, so the moc output has to be included after
// it.
QTEST_MAIN(tst_catalogos_formula)
#include "tst_catalogos_formula.moc"
