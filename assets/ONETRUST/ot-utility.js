// What all pages share: how they speak to the game, and what the game tells them.

const chosen = decodeURIComponent(location.search.slice(1)); // what a page of details is about
const page = chosen && document.documentElement.dataset.details || document.documentElement.dataset.page;
const answers = {}; // what is allowed at present, by the names of the switches

// Asks the game to do something, as in send('updateconsentvalueforvendor', '755', true).
function send(...words) {
    Kiln.call(encodeURI('HTTPS://OTSDK/' + [page, ...words].join('|')));
}

function answer(name) {
    return answers[name] ??= ko.observable(false);
}

function take(changed) {
    for (const name in changed) answer(name)(changed[name]);
}

// A switch, as in data-bind="allows: id, by: 'updateconsentvalueforvendor'". One that refuses is on while nothing is
// allowed.
ko.bindingHandlers.allows = {
    init(button, id, bindings) {
        button.id = id() + (bindings.get('suffix') ?? '');
        const isAllowed = answer(button.id);
        button.onclick = () => {
            isAllowed(!isAllowed());
            send(bindings.get('by'), id(), isAllowed(), true);
        };
    },
    update(button, id, bindings) {
        button.setAttribute('aria-checked', answer(button.id)() != !!bindings.get('refuses'));
    }
};

// Long words get smaller letters, as in the game.
function fit(line) {
    const text = document.createRange();
    text.selectNodeContents(line);
    const style = getComputedStyle(line);
    const room = line.clientWidth - 2 * parseFloat(style.paddingLeft);
    for (let size = parseFloat(style.fontSize); size > 9 && text.getBoundingClientRect().width > room; --size)
        line.style.fontSize = size - 1 + 'px';
}

// The game calls these, also for pages that have no use for them.

async function doDataBinding() {
    ko.applyBindings(window.jsonDataFromFile ?? {}); // not every page has data
    document.body.getBoundingClientRect(); // begins to load the letters that it needs
    await document.fonts.ready;
    document.querySelectorAll('h1, .button').forEach(fit);
    send('didloaddata', 'full');
}

function groupsChanged(groups) {
    for (const group of groups)
        take({[group.CustomGroupId]: group.uiControlState, [group.CustomGroupId + '-interest']: group.uiControlState_LI});
}

function reflectUnsavedChanges(vendors) {
    take(vendors);
}

function reflectUnsavedChangesGoogle(vendors) {
    take(vendors);
}

function sdkListConsentsChanged(sdks) {
    take(sdks);
}

function updateScrollPosition(position) {
    document.querySelector('.rows').scrollTop = position;
}

// These pages have the game's colours, and nobody to tell of.
function bannerColorsChanged() {}
function pcColorsChanged() {}
function vendorColorsChanged() {}
function refreshDsidInfo() {}

addEventListener('click', event => {
    if (event.target.closest('a, button')) send('tapped'); // is heard
    if (event.target.closest('.rows a')) send('rememberposition', document.querySelector('.rows').scrollTop);
}, true);
addEventListener('DOMContentLoaded', () => send('readyfordata'));
