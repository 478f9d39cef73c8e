#include "core/kinds/Instruccion.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Solucion.h"
#include "tests/examples/TextosSolucion.h"

#include <QRegularExpression>
#include <QtTest>

/// The sample solution speaks English as well as Spanish, in everything that it says.
class tst_idioma_solucion : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase() { m_solucion = CreaSolucion(); }
    void everyTextHasItsTranslation();
    void theFirmIsWrittenOnce();
    void formulasSayNothingOfTheirOwn();
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }

private:
    template<class F>
    void Objetos(const F& haz) const
    {
        for (const ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion})
            for (EMITipoMapObjeto kind : caja->GetTiposSubcajas())
                for (const ZCMapObjeto* objeto : *caja->GetSubcaja(kind))
                    haz(objeto);
    }

    /// What a firm of its own writes in place of the sample's, for invoices in all languages.
    const QStringList m_deLaFirma{"EMPRESA", "DOMICILIO", "NIF", "CUENTA", "PRIMERA_FACTURA"};
    Solucion m_solucion{};
};

void tst_idioma_solucion::everyTextHasItsTranslation()
{
    const QLocale espanol(QLocale::Spanish, QLocale::Spain), ingles(QLocale::English, QLocale::UnitedStates);
    QStringList faltan;
    Objetos([&](const ZCMapObjeto* objeto) {
        if (objeto->GetTipo() == moConstante && m_deLaFirma.contains(objeto->GetIdentificador().GetTexto()))
            return;
        RecorreTextos(objeto, [&](const ZCMapObjeto* de, const ZCStringsMapIdiomas& textos) {
            const QString texto = textos.GetString(espanol);
            // The name of a variable may be its identifier.
            if (!textos.textos.isEmpty() && textos.GetString(ingles).isEmpty() != texto.isEmpty() &&
                texto != de->GetIdentificador().GetTexto())
                faltan.append(texto);
        });
    });
    faltan.removeDuplicates();
    QVERIFY2(faltan.isEmpty(), qPrintable(QStringLiteral("Ingles.cpp lacks:\n") + faltan.join(QLatin1Char('\n'))));
}

void tst_idioma_solucion::theFirmIsWrittenOnce()
{
    for (const QString& id : m_deLaFirma) {
        const ZCMapObjeto* constante = m_solucion.datos->GetObjeto(moConstante, ZCIdentificadorPrimario(id));
        QVERIFY2(constante && constante->GetNombres().textos.size() == 1, qPrintable(id));
    }
}

/// A text inside a formula is read in one language only: what people see stands in a constant.
void tst_idioma_solucion::formulasSayNothingOfTheirOwn()
{
    // Words with a space or an accent, in quotes. SQL, XML and the name under which a computer keeps settings are none.
    static const QRegularExpression frase(
        QStringLiteral("\"(?!SELECT|UPDATE|BEGIN| *<|%|Tostadero)[^\"]*(\\p{L}{2} |[áéíóúñ])[^\"]*\""));
    QStringList frases;
    const std::function<void(const ZCMapObjeto*)> mira = [&](const ZCMapObjeto* objeto) {
        for (int i = 0; i < objeto->GetNumeroPropiedades(); ++i) {
            const QString formula = objeto->GetTipo() == moInstruccion ? GetParamInstruccion(objeto, i)
                                    : objeto->GetTipoDeDatoPropiedad(i) == tdFormula
                                        ? objeto->Propiedad<ZCFormula>(i).GetTexto()
                                        : QString();
            if (formula.contains(frase))
                frases.append(formula);
        }
        for (EMITipoMapObjeto kind : objeto->GetTiposSubcajas())
            for (const ZCMapObjeto* parte : *objeto->GetSubcaja(kind))
                mira(parte);
    };
    Objetos(mira);
    frases.removeDuplicates();
    QVERIFY2(frases.isEmpty(), qPrintable(frases.join(QLatin1Char('\n'))));
}

QTEST_GUILESS_MAIN(tst_idioma_solucion)
#include "tst_idioma_solucion.moc"
