/*
 * Checks the tree of project folders: searching, moving, sorting, copying and storing. Before each
 * test init builds the same small tree, and Arbol turns a tree into one line of text, so that most
 * checks compare the whole structure at once. Guardada and Lee take a tree to bytes and back with
 * the same stream version; their bytes also show differences that the text leaves out, such as
 * colours.
 */
#include "core/model/ZCProyectoCarpeta.h"

#include "core/values/Flujo.h"

#include <QtTest>

namespace {

const ZCIdentificadorPrimario alfa("ALFA"), campo("CAMPO");

/// A folder as text: identifiers, and titles with what is in them.
QString Arbol(const ZCProyectoCarpeta& carpeta)
{
    QStringList textos;
    for (int i = 0; i < carpeta.count(); ++i) {
        const ZCProyectoItem* item = carpeta.GetItem(i);
        if (item->EsCarpeta()) {
            const auto* sub = static_cast<const ZCProyectoCarpeta*>(item);
            textos.append(sub->GetTitulo() + '(' + Arbol(*sub) + ')');
        } else {
            // An item without identifier gives an empty text, visible only by its blank, as at the
            // start of the last line expected in moverItem.
            textos.append(item->GetIdentificador().GetTexto());
        }
    }
    return textos.join(' ');
}

ZCProyectoCarpeta* Carpeta(ZCProyectoCarpeta& en, const QString& titulo)
{
    ZCProyectoCarpeta* carpeta = en.NewCarpeta();
    carpeta->SetTitulo(titulo);
    return carpeta;
}

QByteArray Guardada(const ZCProyectoCarpeta& carpeta)
{
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    carpeta.SaveBinary(s);
    return datos;
}

bool Lee(ZCProyectoCarpeta& carpeta, const QByteArray& datos)
{
    QDataStream s(datos);
    s.setVersion(VersionFlujo);
    return carpeta.LoadBinary(s);
}

} // namespace

class TestCarpetas : public QObject
{
    Q_OBJECT
private slots:
    void init()
    {
        // beta(x(CAMPO) ALFA) ALFA
        raiz.DeleteAllItems();
        beta = Carpeta(raiz, "beta");
        x = Carpeta(*beta, "x");
        x->NewItem(moTabla, campo);
        beta->NewItem(moTabla, alfa)->SetColor(Qt::red);
        raiz.NewItem(moTabla, alfa);
    }

    void buscarYBorrar()
    {
        // ALFA exists twice. The search goes down into folders as it meets them, so the one in
        // beta is found before the root's, and the renaming below changes that one alone.
        QCOMPARE(raiz.GetItem(moTabla, alfa)->GetPadre(), beta);
        QCOMPARE(raiz.GetCarpetaDelItem(moTabla, campo), x);
        QVERIFY(!raiz.GetItem(moVariable, alfa));
        raiz.OnChangeIDMapObjeto(moTabla, alfa, ZCIdentificadorPrimario("OTRA"));
        QCOMPARE(Arbol(raiz), QString("beta(x(CAMPO) OTRA) ALFA"));
        QVERIFY(raiz.DeleteItem(moTabla, campo));
        QVERIFY(!raiz.DeleteItem(moTabla, campo));
        QVERIFY(!raiz.DeleteItem(EMITipoMapObjeto(-1), {})); // folders have neither
        QCOMPARE(Arbol(raiz), QString("beta(x() OTRA) ALFA"));
        // An empty folder does not count as having objects.
        QVERIFY(!x->TienesObjetos());
        QVERIFY(raiz.TienesObjetos());
        QVERIFY(raiz.DeleteCarpeta(x));
        QCOMPARE(Arbol(raiz), QString("beta(OTRA) ALFA"));
    }

    void descendientes()
    {
        ZCProyectoItem* item = x->GetItem(0);
        QVERIFY(item->EresDescendienteDe(x) && item->EresDescendienteDe(beta) && item->EresDescendienteDe(&raiz));
        // A folder counts as its own descendant, which is what rules out moving it into itself.
        QVERIFY(x->EresDescendienteDe(x));
        QVERIFY(!beta->EresDescendienteDe(x));
    }

    void moverCarpeta()
    {
        const QString antes = Arbol(raiz);
        // A move into a folder's own subfolder or into itself must change nothing, as it would cut
        // the branch off from the root.
        raiz.MoveCarpetaTo(beta, x, -1);
        raiz.MoveCarpetaTo(beta, beta, -1);
        QCOMPARE(Arbol(raiz), antes);
        raiz.MoveCarpetaTo(x, nullptr, -1);
        QCOMPARE(Arbol(raiz), QString("beta(ALFA) ALFA x(CAMPO)"));
        // Without beta the root is ALFA, x; position 1 then lies between them. A null target means
        // the root.
        raiz.MoveCarpetaTo(beta, nullptr, 1); // counted without it
        QCOMPARE(Arbol(raiz), QString("ALFA beta(ALFA) x(CAMPO)"));
        QCOMPARE(x->GetPadre(), &raiz);
    }

    void moverItem()
    {
        raiz.MoveItemTo(moTabla, alfa, x, 0);
        QCOMPARE(Arbol(raiz), QString("beta(x(ALFA CAMPO)) ALFA"));
        // The item was red in beta: the colour is not carried along by the move.
        QCOMPARE(x->GetItem(0)->GetColor(), QColor(0, 0, 0));
        // There is no variable CAMPO, so an entry for it is made at the end of the root, and the
        // table CAMPO stays in x.
        raiz.MoveItemTo(moVariable, campo, nullptr, -1);
        QCOMPARE(Arbol(raiz), QString("beta(x(ALFA CAMPO)) ALFA CAMPO"));
        // Here -1 inserts at the front, unlike in the moves, where it means the end. The 99 lies
        // past the end and appends.
        raiz.InsertNewItem(-1);
        raiz.InsertNewItem(99, moTabla, alfa);
        QCOMPARE(Arbol(raiz), QString(" beta(x(ALFA CAMPO)) ALFA CAMPO ALFA"));
    }

    void orden()
    {
        raiz.NewItem(moTabla, campo);
        // Sorts by text without regard to case, folders among items; true puts folders first. The
        // content of beta keeps its order, so only the folder's own level is sorted.
        raiz.sort(false);
        QCOMPARE(Arbol(raiz), QString("ALFA beta(x(CAMPO) ALFA) CAMPO"));
        raiz.sort(true);
        QCOMPARE(Arbol(raiz), QString("beta(x(CAMPO) ALFA) ALFA CAMPO"));
    }

    void copias()
    {
        ZCProyectoCarpeta copia(*beta);
        QVERIFY(!copia.GetPadre());
        QCOMPARE(Guardada(copia), Guardada(*beta));
        copia = raiz;
        copia = copia;
        QCOMPARE(Arbol(copia), Arbol(raiz));
        // The copied items must point to the copy as their parent, not to the original.
        QCOMPARE(copia.GetItem(0)->GetPadre(), &copia);
    }

    void flujo()
    {
        const QByteArray datos = Guardada(raiz);
        ZCProyectoCarpeta leida;
        // An item that loading has to replace.
        leida.NewItem();
        QVERIFY(Lee(leida, datos));
        QCOMPARE(int(leida.GetTipo()), 65535);
        QCOMPARE(Guardada(leida), datos);
        for (int n = 0; n < datos.size(); ++n)
            QVERIFY(!Lee(leida, datos.left(n)));
        // Folders in each other without end
        const QByteArray una = Guardada(ZCProyectoCarpeta());
        // The last four bytes of an empty folder are its count, 0. They become a count of 1 and
        // the marker 1 for a folder, so each repetition is the content of the one before: 100000
        // levels, to be refused before the recursion exhausts the stack.
        QVERIFY(!Lee(leida, (una.left(una.size() - 4) + QByteArray("\0\0\0\1\1", 5)).repeated(100000)));
    }

    void iconos()
    {
        QString s;
        ZCProyectoCarpeta::GetTituloIcono(15, s);
        QCOMPARE(s, QString("Búsquedas"));
        ZCProyectoCarpeta::GetTituloIcono(38, s);
        QCOMPARE(s, QString("Objetos 10"));
        // A number past the last title gives the number itself as text.
        ZCProyectoCarpeta::GetTituloIcono(39, s);
        QCOMPARE(s, QString("39"));
        ZCProyectoCarpeta::GetMimeSourceIcos(7, s);
        QCOMPARE(s, QString(":/Resources/cp_7.png"));
    }

private:
    ZCProyectoCarpeta raiz;
    ZCProyectoCarpeta* beta = nullptr;
    ZCProyectoCarpeta* x = nullptr;
};

QTEST_GUILESS_MAIN(TestCarpetas)
#include "tst_carpetas.moc"
