#include "core/process/ZCRunVariables.h"

#include "core/kinds/Variable.h"
#include "core/store/ZCMapEstibador.h"

#include <QtTest>

/// The local variables of a run, and how their changes travel to a process that runs elsewhere.
class tst_run_variables : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void valores();
    void unTextoGuardaLaFecha_data();
    void unTextoGuardaLaFecha();
    void arrays();
    void ordena();
    void cambiosPorElFlujo();
    void flujoRoto();
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }

private:
    ZCMapObjeto* Declara(const char* id, EMITipoVariable tipo, int elementos = -1);
    static QString Elementos(const ZCRunVariables& variables, const char* id);

    ZCMapObjeto* m_proceso = nullptr;
};

static ZCIdentificadorPrimario Id(const char* texto) { return ZCIdentificadorPrimario(texto); }

ZCMapObjeto* tst_run_variables::Declara(const char* id, EMITipoVariable tipo, int elementos)
{
    ZCMapObjeto* variable = m_proceso->NewObjeto(moVariable);
    variable->SetIdentificador(Id(id), false);
    SetTipoVariable(variable, tipo);
    SetArrayVariable(variable, elementos >= 0);
    variable->SetDataPropiedadOnly(Variable_Dimensiones, quint16(qMax(0, elementos))); // stored arrays may be empty
    return variable;
}

QString tst_run_variables::Elementos(const ZCRunVariables& variables, const char* id)
{
    QList<ZCDato> valores;
    if (!variables.LeeArray(Id(id), valores))
        return QStringLiteral("no hay");
    QStringList textos;
    for (const ZCDato& valor : valores)
        textos += valor.GetTexto();
    return textos.join(QLatin1Char(' '));
}

void tst_run_variables::initTestCase()
{
    m_proceso = GetEstibador()->NewCajaDatos()->NewObjeto(moProceso);
    Declara("N", tvNumerico);
    Declara("T", tvAlfabetico);
    Declara("LISTA", tvNumerico, 2);
    Declara("TEXTOS", tvAlfabetico, 0);
    Declara("VACIA", tvAlfabetico, 0);
}

void tst_run_variables::valores()
{
    ZCRunVariables variables(m_proceso);
    variables.SetDato(Id("N"), ZCDato(QStringLiteral("12 kg")));
    variables.IncrementaDato(Id("N"));
    QCOMPARE(variables.GetDato(Id("N"))->GetTipo(), int(ZCDato::Numero));
    QCOMPARE(variables.GetDato(Id("N"))->GetTexto(), QStringLiteral("13"));
    QCOMPARE(variables.GetDato(Id("T"))->GetTipo(), int(ZCDato::Texto));
    variables.SetDato(Id("NADA"), 1);
    QVERIFY(!variables.GetDato(Id("NADA")));
    QVERIFY(!variables.GetDato(Id("LISTA")));

    // A sub-object has the variables of the object that holds it.
    QVERIFY(ZCRunVariables(m_proceso->NewObjeto(moInstruccion)).EsVariable(Id("LISTA")));
}

void tst_run_variables::unTextoGuardaLaFecha_data()
{
    QTest::addColumn<QLocale>("local");
    QTest::addColumn<QDate>("fecha");
    for (const char* local : {"es_ES", "en_US", "C"})
        for (const int ano : {1925, 1960, 2024})
            QTest::addRow("%s, %d", local, ano) << QLocale(local) << QDate(ano, 5, 3);
}

void tst_run_variables::unTextoGuardaLaFecha()
{
    QFETCH(QLocale, local);
    QFETCH(QDate, fecha);
    QLocale::setDefault(local);
    const QDateTime momento(fecha, QTime(9, 5));
    ZCRunVariables variables(m_proceso);
    for (const ZCDato& valor : {ZCDato(fecha), ZCDato(momento)}) {
        variables.SetDato(Id("T"), valor);
        variables.AppendDatoArray(Id("VACIA"), valor);
        for (const ZCDato* texto : {variables.GetDato(Id("T")), variables.GetDato(Id("VACIA"), 0)}) {
            QCOMPARE(texto->GetTipo(), int(ZCDato::Texto));
            QVERIFY(*texto == valor && valor == *texto && !(*texto < valor));
            QCOMPARE(valor.GetTipo() == ZCDato::Fecha ? texto->GetFecha() : texto->GetTiempo().date(), fecha);
            QCOMPARE(texto->GetTexto() == valor.GetTexto(), fecha.year() == 2024 || local == QLocale::c());
        }
        QCOMPARE(variables.GetDato(Id("T"))->GetTiempo().time(), valor.GetTiempo().time());
        variables.DeleteAllArray(Id("VACIA"));
    }
    QLocale::setDefault(QLocale::c());
}

void tst_run_variables::arrays()
{
    ZCRunVariables variables(m_proceso);
    QCOMPARE(Elementos(variables, "LISTA"), QStringLiteral("0 0"));
    QCOMPARE(Elementos(variables, "N"), QStringLiteral("no hay"));
    QVERIFY(variables.GetDato(Id("LISTA"), 3));
    QCOMPARE(variables.GetSizeArray(Id("LISTA")), 4);
    QVERIFY(!variables.GetDato(Id("LISTA"), -1));
    QVERIFY(!variables.GetDato(Id("LISTA"), 2000000000));
    QVERIFY(variables.InsertDatoArray(Id("LISTA"), 5, 7));
    QVERIFY(variables.InsertDatoArray(Id("LISTA"), 0, 1));
    QVERIFY(variables.AppendDatoArray(Id("LISTA"), 9));
    QCOMPARE(Elementos(variables, "LISTA"), QStringLiteral("1 0 0 0 0 0 7 9"));
    QVERIFY(!variables.DeleteDatoArray(Id("LISTA"), 8));
    QVERIFY(variables.DeleteDatoArray(Id("LISTA"), 6));
    QCOMPARE(variables.GetSizeArray(Id("LISTA")), 7);
    QVERIFY(variables.DeleteAllArray(Id("VACIA")));
    QVERIFY(!variables.DeleteAllArray(Id("N")));
}

void tst_run_variables::ordena()
{
    ZCRunVariables variables(m_proceso);
    for (int i = 0; i < 4; ++i)
        variables.SetDato(Id("LISTA"), i, 10 - i * 3 % 7);
    QVERIFY(variables.OrdenarArray(Id("LISTA"), oiAscendente));
    QCOMPARE(Elementos(variables, "LISTA"), QStringLiteral("4 7 8 10"));
    variables.OrdenarArray(Id("LISTA"), oiDescendente);
    QCOMPARE(Elementos(variables, "LISTA"), QStringLiteral("10 8 7 4"));
    QVERIFY(!variables.OrdenarArray(Id("N"), oiAscendente));
    const QStringList nombres{"ana", "Álvaro", "Zoe"};
    for (int i = 0; i < nombres.size(); ++i)
        variables.SetDato(Id("TEXTOS"), i, nombres.at(i));
    variables.OrdenarArray(Id("TEXTOS"), oiAscendente);
    QCOMPARE(Elementos(variables, "TEXTOS"), QStringLiteral("Álvaro ana Zoe"));
}

void tst_run_variables::cambiosPorElFlujo()
{
    ZCRunVariables ida(m_proceso), vuelta(m_proceso);
    QByteArray bytes("resto");
    ida.OrdenarArray(Id("LISTA"), oiAscendente);
    ida.DeleteAllArray(Id("VACIA"));
    ida.SaveVariablesModificadas(bytes);
    QCOMPARE(bytes, QByteArray(1, '\0'));

    ida.SetDato(Id("N"), 5);
    ida.SetDato(Id("LISTA"), 0, 3);
    ida.SaveVariablesModificadas(bytes);
    QCOMPARE(bytes.left(10), QByteArray("\2\0\0\0\5LISTA", 10));

    // What the other run does not declare is passed over.
    QByteArray conOtra("\1\0\0\0\1X\1\0\0\0\2\0a", 13);
    vuelta.LoadVariablesModificadas(conOtra + bytes);
    QCOMPARE(Elementos(vuelta, "LISTA"), QStringLiteral("3 0"));
    QCOMPARE(vuelta.GetDato(Id("N"))->GetTexto(), QStringLiteral("5"));
    QVERIFY(!vuelta.IsModified());
}

void tst_run_variables::flujoRoto()
{
    ZCRunVariables ida(m_proceso);
    ida.SetDato(Id("LISTA"), 1, 4);
    ida.SetDato(Id("T"), ZCDato(QStringLiteral("hola")));
    QByteArray bytes;
    ida.SaveVariablesModificadas(bytes);
    for (int n = 0; n < bytes.size(); ++n) {
        ZCRunVariables vuelta(m_proceso);
        vuelta.LoadVariablesModificadas(bytes.left(n));
        QVERIFY(vuelta.GetSizeArray(Id("LISTA")) <= 2);
    }
    ZCRunVariables vuelta(m_proceso);
    vuelta.LoadVariablesModificadas(QByteArray("\2\0\0\0\5LISTA\x7F\xFF\xFF\xFF", 14));
    QCOMPARE(vuelta.GetSizeArray(Id("LISTA")), 2);
}

QTEST_GUILESS_MAIN(tst_run_variables)
#include "tst_run_variables.moc"
